using App.CommandLineArgsTool.Scripts;
using Zerin.State;

namespace App.Startup.Scripts;

/// <summary>Lets features ask what the program was started with.</summary>
public class StartupService
{
    public void Init()
    {
        var reader = new CommandLineArgsReader();
        reader.ReadCommandLineArgs();
        GlobalContext.Context.Bind<ICommandLineArgsReader>(reader);
    }
}
