using System.Reflection;
using System.Text.RegularExpressions;

namespace Studio.Game.Tests;

/// <summary>The messages that players read when the game can't continue must be translated.</summary>
public sealed partial class PanicTextsTest
{
    private static readonly string _repository = FindRepository();

    /// <summary>The English texts that the code uses as keys, found by the names of their constants.</summary>
    private static IEnumerable<string> Texts => typeof(MainGame).Assembly.GetTypes()
        .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
        .Where(text => text.IsLiteral && text.FieldType == typeof(string) && (text.Name.EndsWith("HeaderKey", StringComparison.Ordinal) || text.Name.EndsWith("BodyKey", StringComparison.Ordinal)))
        .Select(text => (string)text.GetRawConstantValue()!);

    [Fact]
    public void Every_fatal_error_message_is_translated_into_all_languages()
    {
        Assert.InRange(Texts.Count(), 8, 100);
        foreach (string folder in Directory.EnumerateDirectories(Path.Combine(_repository, "content", "Texts")))
        {
            var known = File.ReadLines(Path.Combine(folder, "System.txt")).Select(line => line.Split('=')[0]).ToHashSet();
            Assert.Empty(Texts.Select(LocalizationManager.FormatKey).Except(known).Select(key => $"{folder}: {key}"));
        }
    }

    /// <summary>An English text that is written directly in a call would be missed by the test above.</summary>
    [Fact]
    public void Fatal_error_messages_are_never_hard_coded_in_English()
    {
        var calls = Directory.EnumerateFiles(Path.Combine(_repository, "src", "Game"), "*.cs", SearchOption.AllDirectories)
            .Where(file => !file.Contains("DevTools", StringComparison.Ordinal) && !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}", StringComparison.Ordinal))
            .SelectMany(file => PlainHeader().Matches(File.ReadAllText(file)).Select(call => $"{Path.GetFileName(file)}: {call.Value}"));
        Assert.Empty(calls);
    }

    private static string FindRepository()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Game.slnx")))
        {
            folder = folder.Parent!;
        }

        return folder.FullName;
    }

    /// <summary>
    /// Matches calls with a header and a body of which at least one is a literal. Calls with a single text are messages for developers.
    /// </summary>
    [GeneratedRegex("""\b(Panic|OnFailed)\(\s*(\$?"[^"]*",(?!\s*PanicSolution)|\w+,\s*\$?"[^"]*",)""")]
    private static partial Regex PlainHeader();
}
