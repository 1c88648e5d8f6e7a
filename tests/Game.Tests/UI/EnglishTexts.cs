namespace Studio.Game.Tests;

/// <summary>The app's own English, for layouts that are looked at without a game.</summary>
internal static class EnglishTexts
{
    private static readonly Dictionary<string, string> Texts = Read();

    /// <summary>The text of a key as layouts write it, or null.</summary>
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
