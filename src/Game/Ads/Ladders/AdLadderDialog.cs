namespace Studio.Game;

/// <summary>The steps of a ladder: some are free, the others take a video.</summary>
public sealed class AdLadderDialog : BaseDialog<AdLadderDialogParams>
{
    /// <summary>Tells when the player was last here, in Unix seconds.</summary>
    public const string ViewedFlag = "W2E_Viewed";

    /// <summary>As many as a ladder may have.</summary>
    public List<AdLadderCell> LadderContents = [];
    public TextLabel TimerLabel = null!;
    public ResourceWidget CoinWidget = null!;

    private readonly OneAtATime _taps = new();

    private int Etid => Parameters.AdLadderEtid;

    private AdLadderComponent Ladder => ET.Get(Etid)!.Components.AdLadder;

    /// <summary>Ends when the dialog has closed.</summary>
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

    /// <summary>Pays what the video was watched for, whatever has become of the dialog and of the ladder's time meanwhile.</summary>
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
