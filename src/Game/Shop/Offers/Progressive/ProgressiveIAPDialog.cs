using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows the next steps of the progressive offer. Each is free, or costs a video or money. When a step is claimed, the following ones move up.
/// </summary>
public sealed class ProgressiveIAPDialog : SellingDialog<ProgressiveIAPDialogParams>
{
    private const string AutoPromptTimerKey = "progressive_iap_prompt";
    private const string Source = "progressive_iap";
    private const float MoveSeconds = 0.45f;

    /// <summary>The visible steps, starting with the next one.</summary>
    public List<ProgressiveIAPListItem> Rows = [];

    /// <summary>Its height is adjusted to the number of remaining steps.</summary>
    public RectTransform Steps = null!;

    /// <summary>The claimed rewards, which rise above the rows.</summary>
    public BundleContents ClaimedRewards = null!;
    public TextLabel TimerText = null!;
    public ProgressBar Progress = null!;

    private float[] _places = [];

    private static ProgressiveIapManager Ladder => ServiceLocator.ProgressiveIap;

    /// <summary>Completes when the player closes the dialog.</summary>
    /// <param name="auto">True if the dialog is shown automatically, which starts a cooldown.</param>
    public static Task<bool> Display(bool auto)
    {
        if (auto)
        {
            SetTimerCommand.Create(AutoPromptTimerKey).Enqueue().WrapErrors();
        }

        return new ProgressiveIAPDialogParams().Open();
    }

    /// <summary>
    /// Returns true if the dialog may be shown automatically: there are steps to claim, and it wasn't shown automatically in the last 12 hours.
    /// </summary>
    public static bool ShouldAutoShow() => Ladder.HasSteps
        && (!GameState.Player.TryGetTimerDateTime(AutoPromptTimerKey, out var last) || GameTime.Now - last >= TimeSpan.FromHours(12));

    protected override void Show()
    {
        base.Show();
        _places = [.. Rows.Select(row => row.Transform.AnchoredPosition.Y)];
        Countdown.Begin(TimerText, Ladder.GetState(null).EndsAt.ToDateTime(), OnEscapePressed, "progressive_iap_time_left");
        ShowSteps();
    }

    private void ShowSteps()
    {
        var items = Ladder.GetItems();
        int next = Ladder.GetState(null).Index;
        for (int i = 0; i < Rows.Count; i++)
        {
            bool isThere = next + i < items.Count;
            Rows[i].SceneObject.SetActive(isThere);
            Rows[i].Transform.AnchoredPosition = Rows[i].Transform.AnchoredPosition with { Y = _places[i] };
            Rows[i].Transform.SafeSetScale(1);
            if (isThere)
            {
                Rows[i].Setup(items[next + i], isNext: i == 0, ClaimNextRewards);
            }
        }

        float gap = _places[0] - _places[1];
        Steps.Height = ((Math.Min(Rows.Count, items.Count - next) - 1) * gap) + Rows[0].Transform.Height;
        Progress.Value = (float)next / items.Count;
        Progress.Label.SafeSetText($"{next}/{items.Count}");
    }

    /// <summary>Claims the displayed step, even if the offer expires during the payment.</summary>
    private async Task ClaimNextRewards()
    {
        var state = Ladder.GetState(null);
        var item = ProgressiveIapManager.GetItems(state)[state.Index];
        var step = ClaimNextProgressiveIapRewardsCommand.Create(state);
        if (await WhileOpen(item.IapEtid != 0 ? Pay(item, step) : Earn(item, step)) is { } rewards)
        {
            await PlayClaim(rewards);
        }

        if (Ladder.HasSteps)
        {
            ShowSteps();
        }
        else
        {
            Close();
        }
    }

    private static async Task<IReadOnlyList<Grant>?> Pay(ProgressiveIapItem item, PlayerCommand step)
    {
        var result = await ServiceLocator.Purchases.Buy(new(item.IapEtid, Source) { Order = new() { ProgressiveStep = step.ClaimNextProgressiveIapRewards } });
        return result is null ? null : result.Grants ?? [];
    }

    private static async Task<IReadOnlyList<Grant>?> Earn(ProgressiveIapItem item, PlayerCommand step)
    {
        if (item.IsWatched && !await SpawnRewardedVideo.Watch(Source))
        {
            return null;
        }

        await step.Enqueue();
        return item.Rewards;
    }

    /// <summary>Animates a claimed step: it is ticked off, its rewards rise, and the other steps move up.</summary>
    private async Task PlayClaim(IReadOnlyList<Grant> rewards)
    {
        ServiceLocator.Sound.PlayClip("CollectionLevelReward");
        Rows[0].PlayClaimed();
        ClaimedRewards.Show([.. rewards]);
        var risen = ClaimedRewards.SceneObject.GetOrAddComponent<CanvasGroup>();
        float place = ClaimedRewards.Transform.AnchoredPosition.Y;
        risen.Alpha = 1;
        ClaimedRewards.SceneObject.SetActive(true);
        ClaimedRewards.Transform.SafeSetScale(0);
        ClaimedRewards.Transform.ScaleTo(1, MoveSeconds).Ease(Ease.OutBack);
        await Wait(0.9);
        ClaimedRewards.Transform.MoveYTo(place + 200, 0.7f).Ease(Ease.InCubic);
        risen.FadeTo(0, 0.7f);
        Rows[0].Transform.ScaleTo(0, MoveSeconds).Ease(Ease.InBack);
        for (int i = 1; i < Rows.Count; i++)
        {
            Rows[i].Transform.MoveYTo(_places[i - 1], MoveSeconds).Ease(Ease.OutCubic).Delay(0.3f);
        }

        await Wait(0.8);
        ClaimedRewards.SceneObject.SetActive(false);
        ClaimedRewards.Transform.AnchoredPosition = ClaimedRewards.Transform.AnchoredPosition with { Y = place };
    }
}
