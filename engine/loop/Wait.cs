namespace Zerin.Engine;

/// <summary>Something that goes on in a later step.</summary>
internal class Wait
{
    /// <summary>The step in which it is looked at first.</summary>
    public long FirstStep { get; set; }

    /// <summary>Asked once a step.</summary>
    public virtual bool IsOver(float stepSeconds) => true;

    public virtual void Finish() { }
}
