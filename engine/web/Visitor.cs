using System.IO.Pipes;

namespace Zerin.Engine;

/// <summary>A second start of the game, which waits at the door until the running one has seen it.</summary>
internal sealed class Visitor(string link, NamedPipeServerStream pipe)
{
    /// <summary>Empty when it only wants the game to come to the front.</summary>
    public string Link => link;

    public void Welcome()
    {
        try
        {
            pipe.WriteByte(1);
        }
        catch (IOException)
        {
            // It didn't wait.
        }
        finally
        {
            pipe.Dispose();
        }
    }
}
