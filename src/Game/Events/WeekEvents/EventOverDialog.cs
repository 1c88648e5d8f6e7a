using Studio.Engine;

namespace Studio.Game;

/// <summary>The final result of a daily or weekly leaderboard, with the first three players, the player's place and the prize.</summary>
public sealed class EventOverDialog : BaseDialog<EventOverDialogParameters>
{
    public EventPodium Podium = null!;
    public Chip About = null!;
    public TextLabel PlaceLabel = null!;
    public EventLeaderboardCell MyRow = null!;
    public Picture Chest = null!;

    /// <summary>"prize" or "none".</summary>
    public StateSwitch Outcome = null!;

    /// <summary>
    /// Loads names and pictures of the first three players. This must happen before the dialog opens, because a delay could make it appear after the
    /// player has started a match.
    /// </summary>
    public static Task Prepare(IReadOnlyList<EventLeaderboardMember> standings) =>
        ServiceLocator.Social.Profiles.LoadPlayerProfiles(standings.Take(3).Select(member => member.PlayerId));

    /// <summary>
    /// Completes when the player continues to the prize. If the game restarts while the dialog is open, the caller is canceled. The prize then stays
    /// pending, and the dialog is shown again.
    /// </summary>
    public static async Task Display(EventOverDialogParameters ended)
    {
        if (!await ended.Open())
        {
            throw new OperationCanceledException();
        }
    }

    protected override void Show()
    {
        var ended = Parameters;
        HeaderText.Text = Loc.alize(ended.IsWeek ? "weekly_board_over" : "daily_board_over");
        About.Text = ended.About;
        About.Icon.SafeSetSprite(ended.Icon);
        PlaceLabel.Text = Loc.alize("event_reward_claim", "rank", StringUtils.GetOrdinal(ended.Me.Rank + 1));
        Podium.Show(ended.Standings, place => ended.FindPrize(place)?.Rewards);
        MyRow.Setup(new(ended.Me, null, ended.Prize));
        Outcome.State = ended.Prize is null ? "none" : "prize";
        if (ended.Prize is { } prize)
        {
            Chest.SafeSetSprite("icons/chest-" + prize.ChestType);
            ServiceLocator.Sound.PlayClip("LevelComplete");
        }
    }

    protected override void BeforeClose() => Parameters.Result = true;
}
