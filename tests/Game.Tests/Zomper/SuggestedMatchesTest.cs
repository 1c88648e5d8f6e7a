/*
 * Checks the suggested opponents against a tuning with three games and three statistics. The
 * manager keeps its suggestions between calls, so the later lists are compared with the first one.
 */
namespace Studio.Game.Tests;

public class SuggestedMatchesTest
{
    [Fact]
    public void Suggested_matches_have_different_bots_and_disappear_when_removed()
    {
        // Active games are subtracted from the three: 0 leaves three suggestions, 1 leaves two and
        // 4 leaves none.
        var tuning = new SuggestedMatchesComponent { NumActiveGames = 3, Stats = { SuggestedMatchStat.AverageScore, SuggestedMatchStat.HighestScore, SuggestedMatchStat.HighestWinStreak } };
        using var game = new PlayerGame(("e_suggested", new()
        {
            EntityTemplateId = KnownETs.FeatureSuggestedMatches,
            Components = new() { Feature = new(), SuggestedMatches = tuning },
        }));
        var manager = ServiceLocator.SuggestedMatchManager;
        List<SuggestedMatch> Suggest(int activeGames)
        {
            List<SuggestedMatch> list = [];
            manager.GetSuggestedMatches(list, activeGames);
            return list;
        }

        ServiceLocator.Social.Bots.Init(new() { Bots = [1, 2] });
        // Two bots can't fill three suggestions with different opponents, and the result is then
        // empty, not shorter.
        Assert.Empty(Suggest(0));
        ServiceLocator.Social.Bots.Init(new() { Bots = [.. Enumerable.Range(1, 9)] });
        var first = Suggest(0);
        Assert.Equal((3, 3), (first.DistinctBy(s => s.BotId).Count(), first.DistinctBy(s => s.Stat).Count()));
        Assert.Equal(first[..2], Suggest(1));
        Assert.Empty(Suggest(4));
        manager.RemoveSuggestedMatch(first[0]);
        // A removed suggestion isn't replaced, and the others keep their order.
        Assert.Equal(first[1..], Suggest(0));
    }
}
