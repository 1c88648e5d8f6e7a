using System.Diagnostics;
using Microsoft.Win32;
using Studio.Game;
using Environment = System.Environment;

namespace Studio.Desktop;

/// <summary>
/// Tells the system that this program opens the game's links. macOS learns it from the program's bundle, not from the program.
/// </summary>
internal static class LinkHandler
{
    /// <summary>Comes before a link that the system opens. Whatever follows the link is no option: a page may have written it.</summary>
    public const string Option = "--link";

    private const string EntryName = "zomper.desktop";
    private static readonly string _scheme = AppLinks.Scheme.TrimEnd(':');

    /// <summary>Costs nothing where the system knows it already. Without it the game plays all the same.</summary>
    public static void Register()
    {
        // A program that runs from its sources has none that the system could start.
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
            Console.Error.WriteLine($"Links don't open the game: {e.Message}");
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

    /// <summary>The quotes of such files: twice, once for the value and once for the word in it.</summary>
    private static string Quote(string path) =>
        '"' + string.Concat(path.Select(letter => letter switch
        {
            '\\' => @"\\\\",
            '"' or '`' or '$' => @"\\" + letter,
            '%' => "%%",
            _ => letter.ToString(),
        })) + '"';
}
