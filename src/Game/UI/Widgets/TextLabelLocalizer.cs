using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Gives a label the text of a key in the player's language when it starts, unless code has written something by then. Layouts
/// have a shorter way: a text's own <c>key</c>.
/// </summary>
public sealed partial class TextLabelLocalizer : Component
{
    private static readonly Logger _log = Logger.For<TextLabelLocalizer>();

    /// <summary>The label to fill; if none is set, the one on the same object.</summary>
    public TextLabel? TextLabel;

    public LocalizationSheet LocSheet = LocalizationSheet.Embedded;

    public string LocKey = "";

    /// <summary>
    /// The text for a key as layouts write it: of the general sheet, or with its sheet before it as in "Embedded/retry". Null when
    /// there is none.
    /// </summary>
    public static string? Find(Label label, string key)
    {
        int slash = key.IndexOf('/');
        var sheet = LocalizationSheet.General;
        return slash > 0 && Enum.TryParse(key[..slash], ignoreCase: true, out sheet)
            ? Find(label, sheet, key[(slash + 1)..])
            : Find(label, LocalizationSheet.General, key);
    }

    protected override void Start()
    {
        TextLabel ??= GetComponent<TextLabel>();
        if (TextLabel is { IsWritten: false } label && Find(label, LocSheet, LocKey) is { } text)
        {
            label.Text = text;
        }
    }

    private static string? Find(Label label, LocalizationSheet sheet, string key)
    {
        if (key.Length == 0)
        {
            _log.Error($"TextLabel has an empty loc key: {label.SceneObject.Path}");
            return null;
        }

        if (GameApp.CurrentOrNull is null)
        {
            // Layouts can be looked at without a game.
            return label.App.Localize(sheet == LocalizationSheet.General ? key : $"{sheet}/{key}");
        }

        if (Loc.HasKey(sheet, key))
        {
            return Loc.alize(sheet, key);
        }

        _log.Warn($"TextLabel had an invalid loc sheet / loc key ({sheet}/{key}) : {label.SceneObject.Path}");
        return null;
    }
}
