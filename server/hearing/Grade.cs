namespace Kivo.Hearing;

public enum Grade
{
    /// <summary>Another word, a noise, or nothing at all.</summary>
    Other,

    /// <summary>As small children and learners say it, or one sound away.</summary>
    Nearly,

    Right,
}
