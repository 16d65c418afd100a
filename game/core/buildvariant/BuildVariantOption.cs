namespace BuildVariant.Scripts;

/// <summary>The editions that parts of a scene can be reserved for.</summary>
public enum BuildVariantOption
{
    Invalid = 0,
    JaJpOstrel = 1,
    EsXaBramit = 2,
    EsEsTesmin = 3,
    ViVnVorrel = 4,
}
