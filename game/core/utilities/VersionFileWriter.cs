using Zerin.Engine;

namespace App.Utilities;

/// <summary>Leaves the game's version where the desktop installers look for it.</summary>
public static class VersionFileWriter
{
    private const string RelativeDirectory = ".zerin/com.zerin.kivo.installer/Library/Caches";
    private const string FileName = "Version.txt";

    public static void SaveVersionFile(string version) =>
        Folders.Current.UserProfile.WriteText($"{RelativeDirectory}/{FileName}", version);
}
