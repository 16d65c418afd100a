/*
 * Keeps the program's arguments in a set; lookups are case-sensitive and find nothing before
 * ReadCommandLineArgs has run.
 */
using Zerin.Engine;

namespace App.CommandLineArgsTool.Scripts;

public class CommandLineArgsReader : ICommandLineArgsReader
{
    private readonly HashSet<string> _args = [];

    public virtual void ReadCommandLineArgs() => _args.UnionWith(Application.Arguments);

    public virtual bool CheckTargetArgExists(string arg) => _args.Contains(arg);
}
