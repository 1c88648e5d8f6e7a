namespace Studio.Game;

/// <summary>Prepares a league's leaderboard for display, and describes the player's next goal.</summary>
public static class LeagueTable
{
    /// <summary>Returns the rows of a leaderboard, with dividers between the zones for promotion, staying and relegation.</summary>
    /// <param name="members">The players, starting with the first place.</param>
    /// <param name="tier">The leaderboard's tier.</param>
    /// <param name="start">The zero-based rank to start with. The ranks before it are shown elsewhere.</param>
    public static List<LeagueRow> MakeRows(IReadOnlyList<EventLeaderboardMember> members, LeagueTier tier, int start = 0)
    {
        var rows = new List<LeagueRow>();
        for (int place = start; place < members.Count; place++)
        {
            var zone = GetZone(tier, place);
            if (place > 0 && GetZone(tier, place - 1) is var before && before != zone)
            {
                rows.Add(new(null, null, zone == LeagueZone.Demotion ? zone : before));
            }

            rows.Add(MakeRow(members[place], tier));
        }

        return rows;
    }

    public static LeagueRow MakeRow(EventLeaderboardMember member, LeagueTier tier) =>
        new(member, tier.RewardStructure.GetRewardForPosition(member.Rank), GetZone(tier, member.Rank));

    public static LeagueZone GetZone(LeagueTier tier, int place) =>
        place < tier.PromotionCount ? LeagueZone.Promotion : place < tier.PromotionCount + tier.StayCount ? LeagueZone.Stay : LeagueZone.Demotion;

    /// <summary>Returns a text that says how far the player is from the next goal: the first place, promotion, or avoiding relegation.</summary>
    public static string DescribeNextGoal(IReadOnlyList<EventLeaderboardMember> members, EventLeaderboardMember? me, LeagueTier tier)
    {
        if (me is null || members.Count == 0)
        {
            return "";
        }

        var zone = GetZone(tier, me.Rank);
        if (me.Rank == 0)
        {
            return Loc.alize(me.Score > 0 ? "leagues_first_place_message" : "leagues_generic_message");
        }

        // In the top league, the only goal is the first place.
        int goal = zone == LeagueZone.Demotion ? tier.PromotionCount + tier.StayCount - 1 : zone == LeagueZone.Stay ? Math.Max(tier.PromotionCount - 1, 0) : 0;
        string key = zone == LeagueZone.Demotion ? "leagues_demotion_message" : goal > 0 ? "leagues_promotion_message" : "leagues_points_to_first_message";
        int gap = members[Math.Min(goal, members.Count - 1)].Score - me.Score;
        return DescribeGap(key, gap);
    }

    /// <summary>Returns a text that says how many cups are missing. If the other player has the same number, it suggests earning some.</summary>
    public static string DescribeGap(string key, int gap) => gap switch
    {
        < 1 => Loc.alize("leagues_generic_message"),
        1 => Loc.alize(key + "_one"),
        _ => Loc.alize(key, "score", StringUtils.FormatNumber(gap)),
    };

    /// <summary>Returns the leaderboard as it would be if the player had another rank and score. The other players move up or down.</summary>
    public static List<EventLeaderboardMember> PutAt(IReadOnlyList<EventLeaderboardMember> members, EventLeaderboardMember me, int rank, int score)
    {
        var others = members.Where(member => member.PlayerId != me.PlayerId).ToList();
        others.Insert(Math.Clamp(rank, 0, others.Count), me with { Score = score });
        return [.. others.Select((member, place) => member with { Rank = place })];
    }
}
