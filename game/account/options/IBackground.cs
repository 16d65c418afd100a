namespace App.Account.Options;

/// <summary>A scene in which nothing answers a touch while the options lie over it.</summary>
public interface IBackground
{
    bool IsInputAllowed { get; }

    void BlockGameInput();

    void AllowGameInput();
}
