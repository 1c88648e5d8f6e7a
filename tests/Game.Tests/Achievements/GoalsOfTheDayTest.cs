namespace Studio.Game.Tests;

public sealed class GoalsOfTheDayTest : IDisposable
{
    private readonly ShippedGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task What_was_reached_is_paid_once_when_its_day_ends_and_other_goals_come()
    {
        _game.Player.PlayerStats = new() { GamesPlayed = 5 };
        var achievements = ServiceLocator.Achievements = new AchievementsManager();
        achievements.Init();
        achievements.SetNewDay(true);
        await achievements.DoUpdate();
        var goals = achievements.GetActiveGroupAchievements();
        Assert.Equal(2, goals.Count);
        await ScoreAchievementCommand.Create(goals[0].EntityTemplateId, AchievementsManager.Of(goals[0]).CurrentGoalScore).Enqueue();
        int gems = _game.Gems;

        _game.Wait(TimeSpan.FromDays(1));
        await achievements.DoUpdate();
        await achievements.DoUpdate();

        Assert.Equal(gems + 1, _game.Gems);
        Assert.Empty(goals.Intersect(achievements.GetActiveGroupAchievements()));
        // A card of yesterday asks for nothing, and a late command gives nothing.
        Assert.Null(await achievements.ClaimAchievementTierRewards(goals[0]));
        Assert.Empty((await ClaimAchievementTierRewardsCommand.Create(goals[0].EntityTemplateId).Enqueue()).Given);
        Assert.Equal(gems + 1, _game.Gems);
    }
}
