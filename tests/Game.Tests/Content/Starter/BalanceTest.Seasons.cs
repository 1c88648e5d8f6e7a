/*
 * Plays eight matches a day through one seasonal achievement and records the day on which each
 * chest can be claimed. The clock first moves to the season's start, then the achievements are
 * initialised and updated, and only then is the season started. The loop ends when no season is
 * active any more.
 */
namespace Studio.Game.Tests;

// Plays whole achievement seasons.
public sealed partial class BalanceTest
{
    [Theory]
    [InlineData("spring")]
    [InlineData("summer")]
    [InlineData("autumn")]
    [InlineData("winter")]
    public async Task A_regular_player_opens_the_last_season_chest_between_days_10_and_13(string name)
    {
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        _game.Player.PlayerStats = new() { GamesPlayed = 60 };
        var template = _game.Player.GetEntityTemplateByNameThisIsExpensive("e_season_" + name)!;
        var start = template.Components.SeasonalAchievement.StartDate.ToDateTime();
        // A start date in the past moves one year ahead, so the wait is positive as long as that
        // date is less than a year old.
        _game.Wait(start.AddYears(start < GameTime.Now ? 1 : 0) - GameTime.Now);
        ServiceLocator.Time.Synchronize($"{(long)GameTime.Now.ToUnixTime()}000000000");
        var achievements = ServiceLocator.Achievements;
        achievements.Init();
        achievements.SetNewDay(true);
        await achievements.DoUpdate();
        var seasons = ServiceLocator.SeasonalAchievements;
        await seasons.CheckAndStartSeasonalAchievement();
        List<int> chests = [];
        int gems = 0;
        for (int day = 1; seasons.GetActiveSeasonalAchievement() is not null; day++)
        {
            for (int match = 0; match < 8; match++)
            {
                await (await SensiblePlayer.StartMatch()).PlayMatch();
            }

            // A day's matches can fill more than one tier, so claiming repeats until it returns
            // null.
            while (await achievements.ClaimAchievementTierRewards(template) is { } given)
            {
                chests.Add(day);
                gems += given.Where(grant => grant.GrantSubjectId == KnownETs.Gems).Sum(grant => grant.GrantAmount);
            }

            _game.Wait(TimeSpan.FromDays(1));
        }

        Assert.True(chests is [>= 2 and <= 4, >= 5 and <= 8, >= 10 and <= 13], $"The chests of {name} come on the days {string.Join(", ", chests)}");
        Assert.Equal(35, gems);
    }
}
