/*
 * Creates each listed layout in a fresh headless engine, runs one frame and then inspects the
 * resulting tree. Loading problems, logged errors and missing texts are collected along the way
 * and checked first. Checks of the finished objects follow: dialogs, button sounds, shop sources,
 * overlays and the fit of texts, with the helpers at the end deciding the harder cases. Two
 * further tests cover the style sheet and the uniqueness of dialog names.
 */
using SkiaSharp;
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>Every layout of the game can be loaded, binds to its class, and has enough space for its texts.</summary>
public class LayoutFilesTest
{
    /// <summary>All layouts except frames, which are checked together with the dialogs that use them.</summary>
    public static TheoryData<string> Layouts => [.. AssetFolder.Default.Names("", ".xml").Where(name => name.StartsWith("UI/", StringComparison.Ordinal) && !name.EndsWith("/Styles", StringComparison.Ordinal) && name != "UI/Clips" && !name.StartsWith("UI/Frames/", StringComparison.Ordinal) && !name.EndsWith("Frame", StringComparison.Ordinal))];

    [Fact]
    public void The_style_sheet_has_no_errors() => Assert.Empty(StyleSheets.Default.Problems);

    /// <summary>The layout of a dialog is found by its name alone.</summary>
    [Fact]
    public void No_two_dialogs_have_the_same_name() =>
        Assert.Distinct(AssetFolder.Default.Names("UI", ".xml").Select(name => Path.GetFileName(name)).Where(name => name.EndsWith("Dialog", StringComparison.Ordinal)));

    /// <summary>
    /// The names come from Layouts, so a new file below UI/ is tested without being added here,
    /// unless its name matches one of the exclusions there.
    /// </summary>
    [Theory]
    [MemberData(nameof(Layouts))]
    public void Layout_loads_without_errors_and_its_texts_fit(string name)
    {
        using var app = new EngineApp(new HeadlessHost(108, 192));
        app.Log.ToConsole = false;
        // Layouts name classes of the game and of the gallery, so both assemblies are registered
        // before anything is created.
        app.Layouts.Types.Add(typeof(EntityTemplate).Assembly);
        app.Layouts.Types.Add(typeof(Gallery.SampleDialog).Assembly);
        var missing = new List<string>();
        // A missing text is recorded and replaced by its key instead of throwing, so loading goes
        // on and one failure lists all the missing keys met.
        app.Localize = key =>
        {
            if (EnglishTexts.Find(key) is { } text)
            {
                return text;
            }

            missing.Add(key);
            return key;
        };
        var root = app.Do(() => app.Layouts.Create(name));
        // The checks look at the tree after one frame, not straight after creation.
        app.Frame();
        Assert.NotNull(root);
        // Joining the problems puts each on its own line of the failure message, which a plain
        // check for an empty list would not do.
        Assert.True(app.Layouts.Problems.Count == 0, string.Join('\n', app.Layouts.Problems));
        Assert.Empty(app.Log.Errors);
        Assert.Empty(missing);
        Assert.True(root.Components.OfType<BaseDialog>().Count() < 2, "Of two classes only one is the dialog that opens, and closes");
        // A button with an empty sound name passes; any other name must be a group of the sound
        // store.
        Assert.All(root.GetComponentsInChildren<Button>(includeInactive: true), button => Assert.True(button.Sound.Length == 0 || SoundStore.Default.Groups.ContainsKey(button.Sound), $"There is no sound '{button.Sound}'"));
        Assert.Empty(root.GetComponentsInChildren<ResourceWidget>(includeInactive: true).Where(purse => purse.SceneObject != root && LeadsToShopUnnamed(purse)).Select(purse => $"{purse.SceneObject.Origin}: the shop is not told where the player comes from (statsSource)"));
        // Something that implements IPassingOverlay must let touches through, so each touchable
        // graphic below it counts as an error. Buttons are exempt together with their children,
        // and so is whatever lies under a canvas group that does not block touches.
        Assert.Empty(root.GetComponentsInChildren<Component>(includeInactive: true).Where(part => part is IPassingOverlay).SelectMany(part => FindCatchers(part.SceneObject)).Select(part => $"{part.Origin} catches touches that are meant for what lies below"));
        // Unlike the searches above, this one does not ask for inactive objects.
        Assert.Empty(root.GetComponentsInChildren<Label>().Where(StandsOver).Select(label => $"{label.SceneObject.Origin}: '{label.Text}' does not fit"));
    }

    /// <summary>Returns the objects that receive touches, apart from buttons.</summary>
    private static IEnumerable<SceneObject> FindCatchers(SceneObject part) =>
        part.GetComponent<Button>() is not null || part.GetComponent<CanvasGroup>() is { BlocksTouches: false } ? []
        : [.. part.Components.OfType<Graphic>().Any(graphic => graphic.IsTouchable) ? [part] : Array.Empty<SceneObject>(), .. part.Children.SelectMany(FindCatchers)];

    /// <summary>
    /// The exact type comparison leaves out subclasses of ResourceWidget. A widget whose Add is
    /// null or inactive passes, as it offers no way to the shop. A Purse is expected on the same
    /// object as the widget.
    /// </summary>
    private static bool LeadsToShopUnnamed(ResourceWidget purse) =>
        purse.GetType() == typeof(ResourceWidget) && purse.StatsSource.Length == 0 && purse.GetComponent<Purse>()!.Add is { SceneObject.ActiveSelf: true };

    /// <summary>Texts in other languages may have to be shrunk, but the English ones must fit at their normal size.</summary>
    private static bool StandsOver(Label label)
    {
        // The inset is taken off on both sides: a label 200 wide with an inset of 10 has 180 left
        // for its text.
        var box = new SKSize(label.Transform.Width - 2 * label.Style.Inset, label.Transform.Height);
        // A label with a MinSize other than 0 may shrink, so for it just StandsOver counts. With
        // MinSize 0, a fitting size below the style's size is already an error.
        return label.StandsOver || (label.MinSize == 0 && label.Block.SizeIn(box) < label.Style.Size);
    }
}
