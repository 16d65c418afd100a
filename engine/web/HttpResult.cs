using System.Text;

namespace Zerin.Engine;

/// <summary>How a request ended.</summary>
public sealed record HttpResult(HttpOutcome Outcome, int Status, byte[] Body, string Error)
{
    public bool Succeeded => Outcome == HttpOutcome.Success;
    public string Text => Encoding.UTF8.GetString(Body);
}
