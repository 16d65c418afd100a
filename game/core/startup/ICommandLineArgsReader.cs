namespace App.CommandLineArgsTool.Scripts;

public interface ICommandLineArgsReader
{
    void ReadCommandLineArgs();

    /// <summary>Whether exactly this argument was passed.</summary>
    bool CheckTargetArgExists(string arg);
}
