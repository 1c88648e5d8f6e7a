using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Sets a label's text from a key when it starts, unless code has already set a text. In layouts, the <c>key</c> attribute of a text is a shorter way
/// to do this.
/// </summary>
public sealed partial class TextLabelLocalizer : Component
{
    private static readonly Logger _log = Logger.For<TextLabelLocalizer>();

    /// <summary>The label to fill. Defaults to the one on the same object.</summary>
    public TextLabel? TextLabel;

    public LocalizationSheet LocSheet = LocalizationSheet.Embedded;

    public string LocKey = "";

    /// <summary>
    /// Returns the text for a key from a layout: either a key of the general sheet, or a sheet and a key as in "Embedded/retry". Returns null if it
    /// doesn't exist.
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
            // Layouts can be previewed without a game.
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
