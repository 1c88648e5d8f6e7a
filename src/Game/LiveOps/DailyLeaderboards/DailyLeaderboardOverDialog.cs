using Studio.Engine;

namespace Studio.Game;

/// <summary>How a board of the day or the week has ended: who has won it, and which place the player has come to.</summary>
public sealed class DailyLeaderboardOverDialog : BaseDialog<DailyLeaderboardOverDialogParameters>
{
    public List<DailyPodiumPlace> Podium = [];
    public TextLabel KindLabel = null!;
    public TextLabel PlaceLabel = null!;
    public EventLeaderboardCell MyRow = null!;
    public Picture Chest = null!;

    /// <summary>Ends when the player wants to see the prize.</summary>
    public static Task<bool> Display(DailyBoardPrize prize) => new DailyLeaderboardOverDialogParameters { Prize = prize }.Open();

    protected override void Show()
    {
        var prize = Parameters.Prize;
        var board = prize.Board;
        HeaderText.Text = Loc.alize(board.IsWeekly ? "weekly_board_over" : "daily_board_over");
        KindLabel.Text = Loc.alize($"DailyLeaderboardType_{board.Type}");
        PlaceLabel.Text = Loc.alize("event_reward_claim", "rank", StringUtils.GetOrdinal(prize.Rank));
        DailyPodiumPlace.Show(Podium, prize.Standings, board.IsWeekly);
        MyRow.Setup(new(prize.Me, null, EventRewardTier.Of(prize.Reward)));
        Chest.SafeSetSprite("icons/chest-" + prize.Reward.ChestType);
        ServiceLocator.Sound.PlayClip("LevelComplete");
    }
}
