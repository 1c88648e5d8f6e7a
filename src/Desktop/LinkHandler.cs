using System.Diagnostics;
using Microsoft.Win32;
using Studio.Game;
using Environment = System.Environment;

namespace Studio.Desktop;

/// <summary>Registers this program as the handler of the game's links. macOS doesn't need this, since it reads the program's bundle.</summary>
internal static class LinkHandler
{
    /// <summary>Precedes a link that was opened by the system. Options after the link are ignored, since they may come from a web page.</summary>
    public const string Option = "--link";

    private const string EntryName = "zomper.desktop";
    private static readonly string _scheme = AppLinks.Scheme.TrimEnd(':');

    /// <summary>Does almost nothing if the program is already registered. The game also works if registering fails.</summary>
    public static void Register()
    {
        // If the program was started from its sources, there is no executable that the system could start.
        if (Environment.ProcessPath is not { } program || Path.GetFileNameWithoutExtension(program) == "dotnet")
        {
            return;
        }

        try
        {
            if (OperatingSystem.IsWindows())
            {
                using var key = Registry.CurrentUser.CreateSubKey(@"Software\Classes\" + _scheme);
                key.SetValue("", "URL:Zomper");
                key.SetValue("URL Protocol", "");
                using var command = key.CreateSubKey(@"shell\open\command");
                command.SetValue("", $"\"{program}\" {Option} \"%1\"");
            }
            else if (OperatingSystem.IsLinux())
            {
                RegisterOnLinux(program);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or System.ComponentModel.Win32Exception)
        {
            Console.Error.WriteLine($"Can't register the game as the program for its links: {e.Message}");
        }
    }

    private static void RegisterOnLinux(string program)
    {
        string folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "applications");
        string file = Path.Combine(folder, EntryName);
        string entry = $"""
            [Desktop Entry]
            Type=Application
            Name=Zomper
            Exec={Quote(program)} {Option} %u
            Terminal=false
            NoDisplay=true
            MimeType=x-scheme-handler/{_scheme};

            """;
        if (File.Exists(file) && File.ReadAllText(file) == entry)
        {
            return;
        }

        Directory.CreateDirectory(folder);
        File.WriteAllText(file, entry);
        using var choice = Process.Start("xdg-mime", ["default", EntryName, "x-scheme-handler/" + _scheme]);
        choice.WaitForExit();
    }

    /// <summary>Quotes a path for a desktop entry. It needs escaping twice: for the value, and for the argument in it.</summary>
    private static string Quote(string path) =>
        '"' + string.Concat(path.Select(letter => letter switch
        {
            '\\' => @"\\\\",
            '"' or '`' or '$' => @"\\" + letter,
            '%' => "%%",
            _ => letter.ToString(),
        })) + '"';
}
