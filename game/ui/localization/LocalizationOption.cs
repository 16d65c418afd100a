namespace Localization.Scripts;

public enum LocalizationOption
{
    Invalid = 0,
    JaJp = 1,
    EsXa = 2,
    EsEs = 3,
    EnUs = 4,
    ViVn = 5,
}
