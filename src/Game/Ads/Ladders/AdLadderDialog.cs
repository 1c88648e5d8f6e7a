namespace Studio.Game;

/// <summary>Shows the steps of a video ladder. Some are free, the others require a video.</summary>
public sealed class AdLadderDialog : BaseDialog<AdLadderDialogParams>
{
    /// <summary>The player flag that stores when the player last opened this dialog, in Unix seconds.</summary>
    public const string ViewedFlag = "W2E_Viewed";

    /// <summary>One cell for each possible step.</summary>
    public List<AdLadderCell> LadderContents = [];
    public TextLabel TimerLabel = null!;
    public ResourceWidget CoinWidget = null!;

    private readonly OneAtATime _taps = new();

    private int Etid => Parameters.AdLadderEtid;

    private AdLadderComponent Ladder => ET.Get(Etid)!.Components.AdLadder;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display(int etid) => new AdLadderDialogParams { AdLadderEtid = etid }.Open();

    protected override void Show()
    {
        SetFlagCommand.Create(ViewedFlag, unchecked((int)(long)GameTime.Now.ToUnixTime())).Enqueue().WrapErrors();
        CoinWidget.Init(KnownETs.Gems);
        Render();
    }

    private void Render()
    {
        var (state, now) = (GameState.Player.GetAdLadderState(Etid), GameTime.Now);
        int next = Ladder.GetNextTier(state, now);
        LadderContents.ShowEach(Ladder.Tiers.Index(), (cell, tier) => cell.Setup(tier.Index, tier.Item, next, () => _taps.Run(() => BeginAdWatch(tier.Index)).WrapErrors()));
        if (Ladder.IsRunning(state, now))
        {
            Countdown.Begin(TimerLabel, Ladder.EndOf(state!), Render, "ad_ladder_reset");
        }
        else
        {
            TimerLabel.Text = Loc.alize("ad_ladder_duration", "amount", StringUtils.FormatNumber((int)(Ladder.DurationSeconds / 3600)));
        }
    }

    /// <summary>Shows the video and grants the reward, even if the dialog was closed or the ladder has reset meanwhile.</summary>
    private async Task BeginAdWatch(int number)
    {
        var (tier, begunOn) = (Ladder.Tiers[number], GameTime.Now);
        var last = tier.Grants.LastOrDefault(grant => grant.GrantType == GrantType.ResourceGrant);
        if (tier.IsFree || await SpawnRewardedVideo.Watch("ad_ladder", ET.GetName(last?.GrantSubjectId ?? 0), last?.GrantAmount ?? 0))
        {
            var result = await ClaimAdLadderRewardCommand.Create(Etid, begunOn).Enqueue();
            if (result.Given.Count > 0)
            {
                IAPCelebrationDialog.Display(result.Given, isSystemDialog: true).WrapErrors();
            }
        }

        if (!IsClosed)
        {
            Render();
        }
    }
}
