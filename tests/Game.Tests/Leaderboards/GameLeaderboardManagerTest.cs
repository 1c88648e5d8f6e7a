namespace Studio.Game.Tests;

public sealed class GameLeaderboardManagerTest
{
    [Fact]
    public void Others_are_found_at_the_stage_behind_their_last_one()
    {
        using var ana = new StartedGame();
        ana.Start();
        using var ben = new StartedGame(ana);
        ben.Start();
        foreach (var (game, stage) in new[] { (ben, 7), (ben, 3), (ana, 4), (ben, 16), (ben, 1200) })
        {
            Assert.True(game.Finish(() => ServiceLocator.GameLeaderboard.RecordStageCompleted(Stage(stage))));
        }

        var found = ana.Finish(() => ServiceLocator.GameLeaderboard.FetchWorldMapAroundStage(5));
        Assert.Equal([(8, ben.Do(() => GameState.Player.Id))], found.SelectMany(stage => stage.Value.Select(player => (stage.Key, player.PlayerId))));
        Assert.Empty(ana.Finish(() => ServiceLocator.GameLeaderboard.FetchWorldMapAroundStage(30)));
        Assert.Equal([1201], ana.Finish(() => ServiceLocator.GameLeaderboard.FetchWorldMapAroundStage(1205)).Keys);
    }

    [Fact]
    public void The_services_know_the_highest_level_that_players_can_reach()
    {
        using var game = new ShippedGame();
        Assert.Equal(
            ET.Get(LevelManager.PlayerLevelConfig)!.Components.LevelConfig.Levels.Count,
            Json.ReadObject(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ServiceData", "social.json")))!.SafeGetInt("highestLevel"));
    }

    private static EntityTemplate Stage(int id) => new() { Components = new() { WordStage = new() { StageId = id } } };
}
