namespace Zerin.Engine;

public enum WebPartKind
{
    Text,
    Heading,
    Link,
    Button,
}
