namespace Studio.Game.Tests;

/// <summary>The app's English texts, for layouts that are shown without a running game.</summary>
internal static class EnglishTexts
{
    private static readonly Dictionary<string, string> Texts = Read();

    /// <summary>Returns the text for a key as written in layouts, or null.</summary>
    public static string? Find(string key) => Texts.GetValueOrDefault(key.ToLowerInvariant());

    private static Dictionary<string, string> Read()
    {
        var current = GameApp.CurrentOrNull;
        using var game = new GameApp();
        var manager = new EditorLocalizationManager();
        manager.Init().GetAwaiter().GetResult();
        var texts = new Dictionary<string, string>();
        foreach (var (sheet, strings) in manager.AllStrings)
        {
            foreach (var (key, text) in strings)
            {
                texts[sheet == LocalizationSheet.General ? key : $"{sheet}/{key}".ToLowerInvariant()] = StringUtils.ApplyWildCards(text);
            }
        }

        current?.MakeCurrent();
        return texts;
    }
}
