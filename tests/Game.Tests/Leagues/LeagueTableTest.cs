/*
 * Checks the calculations behind the league table without tapping through screens: the next goal
 * and its wording, the reminder, the zone borders and the last seen place. SampleLeague.Join puts
 * the player at a given place in a given tier, and Current then reads the table and the tier that
 * this produced, so Join has to come first. Places count from 0.
 */
using Studio.Gallery;

namespace Studio.Game.Tests;

public sealed class LeagueTableTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Neighbours in the sample table are 40 cups apart. Rookie2 promotes places 0 to 9, so place
    /// 24 is 15 places short and needs 600 cups, while place 25 needs 40 to reach safety.
    /// </summary>
    [Theory]
    [InlineData("Rookie2", 0, "leagues_first_place_message", 0)]
    [InlineData("Rookie2", 4, "leagues_points_to_first_message", 160)]
    [InlineData("Rookie2", 10, "leagues_promotion_message", 40)]
    [InlineData("Rookie2", 24, "leagues_promotion_message", 600)]
    [InlineData("Rookie2", 25, "leagues_demotion_message", 40)]
    [InlineData("Champion", 3, "leagues_points_to_first_message", 120)]
    public void The_league_table_shows_how_many_cups_are_needed_for_the_next_goal(string league, int place, string key, int gap) => _game.Do(() =>
    {
        SampleLeague.Join(league, place);
        var (table, tier) = Current();
        Assert.Equal(Loc.alize(key, "score", gap.ToString()), LeagueTable.DescribeNextGoal(table.Members, table.Me, tier));
    });

    [Theory]
    [InlineData("leagues_points_to_first_message", 1, "Only one cup behind first place!")]
    [InlineData("leagues_promotion_message", 1, "Only one cup away from moving up!")]
    [InlineData("leagues_demotion_message", 1, "Only one cup away from safety!")]
    [InlineData("leagues_promotion_message", 0, "Win matches to collect cups!")]
    public void League_goal_messages_have_their_own_wording_for_one_cup_and_for_none(string key, int gap, string expected) =>
        _game.Do(() => Assert.Equal(expected, LeagueTable.DescribeGap(key, gap)));

    /// <summary>
    /// Place 9 is already promoted, so first place is its next goal, while place 10 is just below
    /// the border. Champion has no promotion, and place 5 is too far from first to be reminded.
    /// </summary>
    [Theory]
    [InlineData("Rookie2", 0, LeagueReminderState.First)]
    [InlineData("Rookie2", 9, LeagueReminderState.AlmostFirst)]
    [InlineData("Rookie2", 10, LeagueReminderState.AlmostPromotion)]
    [InlineData("Champion", 4, LeagueReminderState.AlmostFirst)]
    [InlineData("Champion", 5, null)]
    public void Players_close_to_a_league_goal_are_reminded_of_it(string league, int place, LeagueReminderState? expected) => _game.Do(() =>
    {
        SampleLeague.Join(league, place);
        var (table, tier) = Current();
        Assert.Equal(expected, LeagueReminderDialog.Choose(table, tier)?.State);
    });

    [Theory]
    [InlineData("Rookie2", 10, 26)]
    [InlineData("Champion", -1, 25)]
    public void The_league_table_marks_the_borders_of_the_promotion_and_demotion_zones(string league, int promotion, int demotion) => _game.Do(() =>
    {
        SampleLeague.Join(league);
        var (table, tier) = Current();
        var rows = LeagueTable.MakeRows(table.Members, tier);
        // A border is a row without a member. Rookie2 has ten promoted members above it, at index
        // 10. That row shifts the demotion border to 26, whereas Champion, without a promotion
        // border, has it at 25.
        Assert.Equal(promotion, rows.FindIndex(row => row is { Member: null, Zone: LeagueZone.Promotion }));
        Assert.Equal(demotion, rows.FindIndex(row => row is { Member: null, Zone: LeagueZone.Demotion }));
        Assert.Equal(tier.DemotionCount, rows.Skip(demotion + 1).Count(row => row.Zone == LeagueZone.Demotion));
        // The last argument leaves out the members before that rank, so the first row is rank 3.
        Assert.Equal(3, LeagueTable.MakeRows(table.Members, tier, 3)[0].Member!.Rank);
    });

    /// <summary>The place last seen in one table must not be used for the next.</summary>
    [Fact]
    public void The_last_seen_place_is_only_remembered_for_its_own_league_table() => _game.Do(() =>
    {
        SampleLeague.Join(place: 11);
        var (table, _) = Current();
        Assert.Null(LeagueLastSeen.Find(table));
        // A dirty table is outdated, so Remember must not store a place from it.
        table.MarkDirty();
        LeagueLastSeen.Remember(table);
        Assert.Null(LeagueLastSeen.Find(table));

        // Joining again creates a new table that is not dirty.
        SampleLeague.Join(place: 11);
        (table, _) = Current();
        LeagueLastSeen.Remember(table);
        Assert.Equal((11, 810), LeagueLastSeen.Find(table));
        Assert.Null(LeagueLastSeen.Find(new EventLeaderboard { EventId = 6 }));

        var before = LeagueTable.PutAt(table.Members, table.Me!, 20, 400);
        Assert.Equal((GameState.Player.Id, 20, 400), (before[20].PlayerId, before[20].Rank, before[20].Score));
        // Moving the player from place 11 to 20 must renumber the others, so that ranks run from 0
        // to 29 without a gap or a duplicate.
        Assert.Equal(Enumerable.Range(0, 30), before.Select(member => member.Rank));
    });

    private static (EventLeaderboard Table, LeagueTier Tier) Current() => (ServiceLocator.Leagues.Service!.LeagueLeaderboard!, ServiceLocator.Leagues.CurrentTier!);
}
