namespace Studio.Game.Tests;

/// <summary>The feature bar tells what opens next.</summary>
public class FeatureTeaserTest
{
    [Theory]
    [InlineData(1, "Achievements", "Teams")]
    [InlineData(3, "Leagues", "Teams")]
    [InlineData(4, "Daily goals", "Teams")]
    [InlineData(5, "Teams")]
    [InlineData(8)]
    public void What_comes_next_gives_way_to_what_has_opened(int matches, params string[] names)
    {
        using var game = new ScreenGame();
        game.Do(() => GameState.Player.PlayerStats = new() { GamesPlayed = matches });
        var bar = game.Make<FeatureBar>();

        game.Do(() =>
        {
            bar.Init();
            bar.ShowImmediate();
        });

        Assert.Equal(names, game.Do(() => bar.SceneObject.GetComponentsInChildren<FeatureTeaserButton>().Select(button => button.FeatureName.Text).ToList()));
    }
}
