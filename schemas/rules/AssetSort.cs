namespace Kivo.Rules;

public enum AssetSort
{
    Picture,
    Sound,
    Film,
    Text,
}
