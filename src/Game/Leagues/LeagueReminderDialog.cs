namespace Studio.Game;

/// <summary>Tells in the middle of a season how near the player is to the next goal, and what brings cups.</summary>
public sealed class LeagueReminderDialog : BaseDialog<LeagueReminderDialogParams>
{
    private const int Rows = 3;

    public TextLabel GoalLabel = null!;
    public TextLabel TimeLeftLabel = null!;
    public List<LeagueLeaderboardCell> Cells = [];
    public LeagueActionLineItem ActionTemplate = null!;

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display(IReadOnlyList<EventLeaderboardMember> members, LeagueReminderState state, LeagueTier tier) =>
        new LeagueReminderDialogParams { Members = members, State = state, Tier = tier }.Open();

    /// <summary>Chooses what there is to remind the player of; null where no goal is in sight.</summary>
    public static (List<EventLeaderboardMember> Members, LeagueReminderState State)? Choose(EventLeaderboard table, LeagueTier tier)
    {
        if (table is not { Members: { Count: >= Rows } members, Me: { } me })
        {
            return null;
        }

        // Nobody rises from the top league: there, the first places count that are as many as fall.
        int first = tier.PromotionCount > 0 ? tier.PromotionCount : members.Count - tier.StayCount;
        return me.Rank == 0 ? ([.. members.Take(Rows)], LeagueReminderState.First)
            : me.Rank < first ? ([.. members.Take(Rows).Where(member => member != me), me], LeagueReminderState.AlmostFirst)
            : tier.PromotionCount > 0 ? ([.. members.Take(tier.PromotionCount).TakeLast(Rows - 1), me], LeagueReminderState.AlmostPromotion)
            : null;
    }

    protected override void Show()
    {
        var members = Parameters.Members;
        GoalLabel.Text = Parameters.State switch
        {
            LeagueReminderState.First => Loc.alize("leagues_first_place_message"),
            LeagueReminderState.AlmostFirst => LeagueTable.DescribeGap("leagues_points_to_first_message", members[0].Score - members[^1].Score),
            _ => LeagueTable.DescribeGap("leagues_promotion_message", members[^2].Score - members[^1].Score),
        };
        Cells.ShowEach(members, (cell, member) => cell.SetData(LeagueTable.MakeRow(member, Parameters.Tier)));

        LeagueActionLineItem.ShowAll(ActionTemplate, this);
        Countdown.Begin(TimeLeftLabel, GameTime.Now + ServiceLocator.Leagues.TimeTillNextLeague, Close);
    }
}
