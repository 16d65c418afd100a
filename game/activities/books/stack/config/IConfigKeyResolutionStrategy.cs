namespace App.CoreServices.Config;

/// <summary>Says under which address a table lies.</summary>
public interface IConfigKeyResolutionStrategy
{
    string Resolve();
}
