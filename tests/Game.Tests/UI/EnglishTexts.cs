namespace Studio.Game.Tests;

/// <summary>The app's own English, for layouts that are looked at without a game.</summary>
internal static class EnglishTexts
{
    private static readonly Dictionary<string, string> Texts = Read();

    /// <summary>The text of a key in whatever sheet, or null.</summary>
    public static string? Find(string key) => Texts.GetValueOrDefault(key.ToLowerInvariant());

    private static Dictionary<string, string> Read()
    {
        var current = GameApp.CurrentOrNull;
        using var game = new GameApp();
        var manager = new EditorLocalizationManager();
        manager.Init().GetAwaiter().GetResult();
        var texts = new Dictionary<string, string>();
        foreach (var strings in manager.AllStrings.Values)
        {
            foreach (var (key, text) in strings)
            {
                texts.TryAdd(key, StringUtils.ApplyWildCards(text));
            }
        }

        current?.MakeCurrent();
        return texts;
    }
}
