/*
 * Creates a feature bar for a player with a given number of matches, and compares the name and
 * unlock text of its teasers with the expected list, including their order.
 */
namespace Studio.Game.Tests;

/// <summary>The feature bar shows which feature unlocks next and, if there is enough space, a later one.</summary>
public class FeatureTeaserTest
{
    /// <summary>
    /// The rows must agree with each other: Teams opens at match 8, which is 7 after the first and
    /// 3 after the fifth. The row with 50 has no texts, so no teaser may appear.
    /// </summary>
    [Theory]
    [InlineData(1, "Gifts: Opens after your next match", "Teams: Opens in 7 matches")]
    [InlineData(5, "Wins in a row: Opens after your next match", "Teams: Opens in 3 matches")]
    [InlineData(11, "Events: Opens after your next match", "Boss Trail: Opens in 3 matches")]
    [InlineData(45, "Seasonal goals: Opens in 5 matches")]
    [InlineData(50)]
    public void Feature_teasers_show_which_features_unlock_next(int matches, params string[] teasers)
    {
        using var game = new ScreenGame();
        game.Do(() => GameState.Player.PlayerStats = new() { GamesPlayed = matches });
        var bar = game.Make<FeatureBar>();

        game.Do(() =>
        {
            bar.Init();
            bar.ShowImmediate();
        });

        Assert.Equal(teasers, game.Do(() => bar.SceneObject.GetComponentsInChildren<FeatureTeaserButton>().Select(button => $"{button.FeatureName.Text}: {button.UnlocksAtLevel.Text}").ToList()));
    }
}
