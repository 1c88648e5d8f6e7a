using Studio.Engine;

namespace Studio.Game;

/// <summary>A free gift every few hours, and below it a flight of steps with a gift on each, for one video a step.</summary>
public sealed class DailyBonusRvLadderDialog : BaseDialog<DailyBonusRvLadderDialogParams>
{
    private const string Source = "daily_bonus_rv_ladder";

    public DailyBonusRvLadderItem FreeItem = null!;
    public TextLabel RvLadderTimer = null!;
    public SceneObject RvLadderTimerContainer = null!;

    /// <summary>The steps of the ladder, the lowest first.</summary>
    public List<DailyBonusRvLadderItem> RvLadderItems = [];

    private readonly OneAtATime _taps = new();

    private static DailyBonusManager Manager => GameState.Player.DailyBonusManager;

    private int Etid => Parameters.EntityTemplateId;

    private DailyBonusRvLadder Ladder => ET.Get(Etid)!.Components.DailyBonus.RvLadder;

    /// <summary>Ends when it is closed. Who has refused videos gets the free gift at once: there is nothing else to see.</summary>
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
            // Nothing shines where the largest gift has been taken.
            item.LastItemStateSwitch.SafeSetState(item.RewardIndex == Ladder.RvRewardLadder.Count - 1 && item.RewardIndex >= next ? "last" : "not_last");
        }

        var resetsAt = Ladder.ResetsAt(state);
        RvLadderTimerContainer.SetActive(resetsAt is not null);
        if (resetsAt is not null)
        {
            Countdown.Begin(RvLadderTimer, resetsAt.Value, () => BeginAnew().WrapErrors(), "daily_gifts_reset");
        }
    }

    /// <summary>A step whose video runs is still paid.</summary>
    private async Task BeginAnew()
    {
        // Only after that moment is the ladder new.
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

            // Paid by the video, whatever has become of the dialog.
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
