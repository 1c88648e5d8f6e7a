/*
 * Opens a gallery scene of a match without a window and checks that the magnified rules open once
 * and close again, by a second tap or by the back key. Both ways run in turn on the same screen,
 * so the second pass also shows that the rules can be reopened.
 */
using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

public sealed class MatchRulesTest
{
    [Fact]
    public void A_tap_magnifies_the_rules_and_a_second_tap_or_the_back_key_closes_them()
    {
        using var app = new EngineApp(new HeadlessHost(108, 192)) { Random = new Random(1) };
        using var game = SceneCatalog.Open(app, SceneCatalog.All.Single(scene => scene.FullName == "Match.Rolled"), "en-US");
        app.RunFor(0.5);
        var screen = app.Scene.Roots.SelectMany(root => root.GetComponentsInChildren<GameScreenView>()).Single();
        foreach (var close in new Action[] { screen.Rules.ToggleMagnify, () => screen.OnEscapePressed() })
        {
            app.Do(async () => screen.Rules.ToggleMagnify());
            // Taps are ignored during the animation.
            app.Do(async () => screen.Rules.ToggleMagnify());
            app.RunFor(1);
            // The magnifier holds a second MatchRules next to the one on the table. Had the
            // repeated tap counted, it would be closed here.
            Assert.Equal((true, 2), (screen.RulesMagnifier.SceneObject.ActiveSelf, screen.SceneObject.GetComponentsInChildren<MatchRules>().Count()));
            app.Do(async () => close());
            app.RunFor(1);
            Assert.Equal((false, 1), (screen.RulesMagnifier.SceneObject.ActiveSelf, screen.SceneObject.GetComponentsInChildren<MatchRules>().Count()));
        }

        Assert.True(app.Log.Errors.Count == 0, string.Join("\n", app.Log.Errors));
    }
}
