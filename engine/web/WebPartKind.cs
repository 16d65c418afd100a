namespace Zerin.Engine;

public enum WebPartKind
{
    Text,
    Heading,
    Link,
    Button,

    /// <summary>Something to fill in.</summary>
    Field,

    /// <summary>The same, for what nobody beside the player may read.</summary>
    SecretField,

    /// <summary>A button that sends the fields.</summary>
    Send,
}
