using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a free gift every few hours, and below it a ladder of gifts that each cost one video.</summary>
public sealed class DailyBonusRvLadderDialog : BaseDialog<DailyBonusRvLadderDialogParams>
{
    private const string Source = "daily_bonus_rv_ladder";

    public DailyBonusRvLadderItem FreeItem = null!;
    public TextLabel RvLadderTimer = null!;
    public SceneObject RvLadderTimerContainer = null!;

    /// <summary>The steps of the ladder, from the lowest to the highest.</summary>
    public List<DailyBonusRvLadderItem> RvLadderItems = [];

    private readonly OneAtATime _taps = new();

    private static DailyBonusManager Manager => GameState.Player.DailyBonusManager;

    private int Etid => Parameters.EntityTemplateId;

    private DailyBonusRvLadder Ladder => ET.Get(Etid)!.Components.DailyBonus.RvLadder;

    /// <summary>
    /// Completes when the player closes the dialog. Players who have declined rewarded videos get the free gift at once, without the dialog.
    /// </summary>
    public static async Task<bool> Display(int entityTemplateId)
    {
        await UpdateDailyBonusStateCommand.Create(entityTemplateId).Enqueue();
        if (!SpawnRewardedVideo.IsPossible)
        {
            await Give(entityTemplateId, DailyBonusRvLadder.FreeIndex);
            return true;
        }

        return await new DailyBonusRvLadderDialogParams { EntityTemplateId = entityTemplateId }.Open();
    }

    protected override void Show()
    {
        FreeItem.Setup(Ladder.FreeReward, DailyBonusRvLadder.FreeIndex, Select);
        RvLadderItems.ShowEach(Ladder.RvRewardLadder.Index(), (item, reward) => item.Setup(reward.Item, reward.Index, Select));

        Render();
        Stats.Count(StatsAction.daily_bonus_rv_ladder_view);
    }

    private void Render()
    {
        var now = GameTime.Now;
        bool isFree = Manager.HasClaimableFreeReward(Etid, now);
        FreeItem.StateSwitch.State = isFree ? "active" : "cooldown";
        if (Manager.TimeUntilClaimable(Etid, now) is var left && left > TimeSpan.Zero)
        {
            Countdown.Begin(FreeItem.Timer, now + left, Render);
        }

        var state = Manager.GetState(Etid);
        int next = (state?.RvLadder?.LastRvLadderIndexClaimed ?? -1) + 1;
        foreach (var item in RvLadderItems)
        {
            item.StateSwitch.State = item.RewardIndex < next ? "claimed" : item.RewardIndex == next ? "current" : "next";
            // The last step is no longer highlighted once its gift has been claimed.
            item.LastItemStateSwitch.SafeSetState(item.RewardIndex == Ladder.RvRewardLadder.Count - 1 && item.RewardIndex >= next ? "last" : "not_last");
        }

        var resetsAt = Ladder.ResetsAt(state);
        RvLadderTimerContainer.SetActive(resetsAt is not null);
        if (resetsAt is not null)
        {
            Countdown.Begin(RvLadderTimer, resetsAt.Value, () => BeginAnew().WrapErrors(), "daily_gifts_reset");
        }
    }

    /// <summary>Resets the ladder when its time is over, unless a video is running: its step must still be granted.</summary>
    private async Task BeginAnew()
    {
        // The ladder only resets after this time, not exactly at it.
        await Wait(0.1);
        if (!_taps.IsBusy)
        {
            await WhileOpen(UpdateDailyBonusStateCommand.Create(Etid).Enqueue());
            Render();
        }
    }

    private void Select(int index) => _taps.Run(() => Claim(index)).WrapErrors();

    private static async Task Give(int etid, int index)
    {
        var result = await ClaimDailyBonusCommand.Create(etid, null, index).Enqueue();
        if (result.Given.Count > 0)
        {
            Stats.Count(StatsAction.daily_bonus_rv_ladder_claimed, (StatsProp.type, index == DailyBonusRvLadder.FreeIndex ? "free" : "rv"), (StatsProp.index, index));
            IAPCelebrationDialog.Display(result.Given, isSystemDialog: true).WrapErrors();
        }
    }

    private async Task Claim(int index)
    {
        try
        {
            if (index != DailyBonusRvLadder.FreeIndex && !await SpawnRewardedVideo.Watch(Source))
            {
                return;
            }

            // The player has watched the video, so the gift is granted even if the dialog was closed.
            await Give(Etid, index);
        }
        finally
        {
            if (!IsClosed)
            {
                Render();
            }
        }
    }
}
