/*
 * Runs two players against the same services and checks what the stage leaderboard tells them
 * about each other, and compares the highest player level in the game's configuration with the one
 * in the services' data file.
 */
namespace Studio.Game.Tests;

public sealed class GameLeaderboardManagerTest
{
    [Fact]
    public void The_world_map_shows_nearby_players_one_stage_after_the_one_they_completed()
    {
        using var ana = new StartedGame();
        ana.Start();
        using var ben = new StartedGame(ana);
        ben.Start();
        // Finish must return true for each record, including the lower stage 3 that Ben reports
        // after stage 7.
        foreach (var (game, stage) in new[] { (ben, 7), (ben, 3), (ana, 4), (ben, 16), (ben, 1200) })
        {
            Assert.True(game.Finish(() => ServiceLocator.GameLeaderboard.RecordStageCompleted(Stage(stage))));
        }

        var found = ana.Finish(() => ServiceLocator.GameLeaderboard.FetchWorldMapAroundStage(5));
        // Ben's completed stage 7 appears under key 8. His stages 3 and 16 would be keys 4 and 17
        // and are absent, as is Ana's own stage 4, which would be key 5.
        Assert.Equal([(8, ben.Do(() => GameState.Player.Id))], found.SelectMany(stage => stage.Value.Select(player => (stage.Key, player.PlayerId))));
        Assert.Empty(ana.Finish(() => ServiceLocator.GameLeaderboard.FetchWorldMapAroundStage(30)));
        Assert.Equal([1201], ana.Finish(() => ServiceLocator.GameLeaderboard.FetchWorldMapAroundStage(1205)).Keys);
    }

    [Fact]
    public void The_services_use_the_same_highest_player_level_as_the_game()
    {
        using var game = new ShippedGame();
        Assert.Equal(
            ET.Get(LevelManager.PlayerLevelConfig)!.Components.LevelConfig.Levels.Count,
            Json.ReadObject(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ServiceData", "social.json")))!.SafeGetInt("highestLevel"));
    }

    private static EntityTemplate Stage(int id) => new() { Components = new() { WordStage = new() { StageId = id } } };
}
