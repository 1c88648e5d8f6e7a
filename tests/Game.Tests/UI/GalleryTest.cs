/*
 * Runs the catalogued gallery scenes through SceneRun and fails on the errors a run collects.
 * Share deals the scene names out to the four nested classes, whose theories pass each name to
 * Play. The tests of the outer class build small scenes of their own, partly through Say, and
 * prove that SceneRun does report certain mistakes. Without that proof, an empty error list in
 * Play would say little.
 */
using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>
/// Every scene of the gallery runs without errors, and its texts fit in all languages. Tests of one class run one after the other, so the many scenes
/// are split between four classes.
/// </summary>
public class GalleryTest
{
    /// <summary>
    /// Must match the number of nested classes, which pass the remainders 0 to 3. With a larger
    /// number and no further class, some scenes would not be run.
    /// </summary>
    private const int Shares = 4;

    /// <summary>
    /// Deals by position: scene 5 falls to share 1, because 5 % 4 = 1. It hands out names, from
    /// which Play finds the scene again.
    /// </summary>
    public static TheoryData<string> Share(int share) => [.. SceneCatalog.All.Where((_, i) => i % Shares == share).Select(scene => scene.FullName)];

    /// <summary>If this fails, run: dotnet run --project tests/Gallery -- --reference</summary>
    [Fact]
    public void The_layout_documentation_covers_every_element() =>
        Assert.Contains(Reference.MakeElements(), File.ReadAllText(Path.Combine(AssetFolder.Locate("docs"), "layouts.md")), StringComparison.Ordinal);

    /// <summary>Errors that are easy to overlook in a picture must fail the scene, too.</summary>
    [Theory]
    [InlineData("no_such_text", "", "no_such_text")]
    [InlineData("reward_amount", "", "{amount}")]
    [InlineData("collect", "gone", "has no state 'gone'")]
    public void Scenes_report_missing_texts_unfilled_placeholders_and_unknown_states(string key, string state, string expected)
    {
        using var run = new SceneRun(Say(key, label => label.SceneObject.AddComponent<StateSwitch>().SetState(state)), 108, "en-US");
        run.RunTo(0.2);
        Assert.Contains(run.Errors, error => error.Contains(expected, StringComparison.Ordinal));
    }

    [Fact]
    public void A_translation_that_does_not_fit_is_reported_without_being_displayed()
    {
        // The box is 20 units wider than the label's own text, so 'Pilz' fits, and the single
        // error expected below comes from the longer French word.
        var scene = Say("tile_mushroom", static label => label.Transform.SetSize(new(label.Block.Measure().Width + 20, 60)));
        using var run = new SceneRun(scene, 108, "de") { MeasuredIn = ["fr"] };
        run.RunTo(0.2);
        Assert.Contains("'Champignon' gets too small where 'Pilz' stands", Assert.Single(run.Errors), StringComparison.Ordinal);
    }

    [Fact]
    public void A_picture_that_is_blurred_by_enlargement_is_reported()
    {
        using var run = new SceneRun(new("Test", "Picture", () =>
        {
            // Two sizes of the same sprite: the single error expected below must come from the
            // picture of 900, so the one of 250 has to pass.
            foreach (float size in new[] { 250f, 900f })
            {
                var picture = new SceneObject("Picture").AddComponent<Picture>();
                picture.SceneObject.SetParent(ServiceLocator.UI.SceneCanvas);
                picture.Transform.SetSize(new(size, size));
                picture.Sprite = EngineApp.Current.Sprites.Find("icons/gear");
            }

            return null;
        }), 108, "en-US");
        run.RunTo(0.2);
        Assert.Contains("'icons/gear' is enlarged 3.5", Assert.Single(run.Errors), StringComparison.Ordinal);
    }

    /// <summary>
    /// Builds a scene with one label that fills the canvas. The callback runs after the text is
    /// set, so it can measure the text.
    /// </summary>
    private static GalleryScene Say(string key, Action<TextLabel> prepare) => new("Test", "Text", () =>
    {
        var node = new SceneObject("Text");
        node.SetParent(ServiceLocator.UI.SceneCanvas);
        node.Transform.Stretch();
        var label = node.AddComponent<TextLabel>();
        label.Text = Loc.alize(key);
        prepare(label);
        return null;
    });

    private static void Play(string name)
    {
        // Single throws if no scene or more than one has this name, so full names in the catalog
        // must be unique.
        var scene = SceneCatalog.All.Single(scene => scene.FullName == name);
        foreach (string language in new[] { "en-US", "de" })
        {
            // The German run also measures French and Spanish texts, which covers those languages
            // without playing the scene again for each.
            using var run = new SceneRun(scene, 108, language) { FramesPerDrawing = 4, MeasuredIn = language == "de" ? ["fr", "es"] : [] };
            run.RunTo(1);
            run.RunToEnd();
            Assert.True(run.Errors.Count == 0, string.Join('\n', run.Errors));
        }
    }

    public class First
    {
        [Theory]
        [MemberData(nameof(Share), 0, MemberType = typeof(GalleryTest))]
        public void Scene_runs_without_errors_and_its_texts_fit(string name) => Play(name);
    }

    public class Second
    {
        [Theory]
        [MemberData(nameof(Share), 1, MemberType = typeof(GalleryTest))]
        public void Scene_runs_without_errors_and_its_texts_fit(string name) => Play(name);
    }

    public class Third
    {
        [Theory]
        [MemberData(nameof(Share), 2, MemberType = typeof(GalleryTest))]
        public void Scene_runs_without_errors_and_its_texts_fit(string name) => Play(name);
    }

    public class Fourth
    {
        [Theory]
        [MemberData(nameof(Share), 3, MemberType = typeof(GalleryTest))]
        public void Scene_runs_without_errors_and_its_texts_fit(string name) => Play(name);
    }
}
