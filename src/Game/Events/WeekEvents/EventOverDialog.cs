using Studio.Engine;

namespace Studio.Game;

/// <summary>How a board of a day or a week has ended: who has won it, which place the player has come to, and what that brings.</summary>
public sealed class EventOverDialog : BaseDialog<EventOverDialogParameters>
{
    public EventPodium Podium = null!;
    public Chip About = null!;
    public TextLabel PlaceLabel = null!;
    public EventLeaderboardCell MyRow = null!;
    public Picture Chest = null!;

    /// <summary>"prize" or "none".</summary>
    public StateSwitch Outcome = null!;

    /// <summary>Asks for the names and faces of the first ones. The dialog itself must not wait: the player may have gone on to a match.</summary>
    public static Task Prepare(IReadOnlyList<EventLeaderboardMember> standings) =>
        ServiceLocator.Social.Profiles.LoadPlayerProfiles(standings.Take(3).Select(member => member.PlayerId));

    /// <summary>
    /// Ends when the player has seen it, and wants the prize. When the game starts anew in between, whoever waits goes no further: the prize
    /// is still there, and the player is told again.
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
