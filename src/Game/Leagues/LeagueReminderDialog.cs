namespace Studio.Game;

/// <summary>Reminds the player in the middle of a season how close the next goal is, and lists actions that earn cups.</summary>
public sealed class LeagueReminderDialog : BaseDialog<LeagueReminderDialogParams>
{
    private const int Rows = 3;

    public TextLabel GoalLabel = null!;
    public TextLabel TimeLeftLabel = null!;
    public List<LeagueLeaderboardCell> Cells = [];
    public LeagueActionLineItem ActionTemplate = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display(IReadOnlyList<EventLeaderboardMember> members, LeagueReminderState state, LeagueTier tier) =>
        new LeagueReminderDialogParams { Members = members, State = state, Tier = tier }.Open();

    /// <summary>Chooses the goal for the reminder, and the players to show. Returns null if no goal is within reach.</summary>
    public static (List<EventLeaderboardMember> Members, LeagueReminderState State)? Choose(EventLeaderboard table, LeagueTier tier)
    {
        if (table is not { Members: { Count: >= Rows } members, Me: { } me })
        {
            return null;
        }

        // The top league has no promotion. The same number of players as are relegated counts as close to the first place.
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
