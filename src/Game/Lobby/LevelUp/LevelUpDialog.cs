using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Celebrates a new level and pays its rewards. Some players can double them by watching a video. The rewards can include an external offer.
/// </summary>
public sealed class LevelUpDialog : BaseDialog<LevelUpDialogParams>
{
    private const string DoubleSource = "level_up_x2";
    private static readonly Logger _log = Logger.For<LevelUpDialog>();

    public List<RewardLineItem> RewardItems = [];
    public SceneObject Buttons = null!;
    public SceneObject ClaimX2Button = null!;

    /// <summary>
    /// The level. If the player reaches another one while the dialog is open, for example through a delayed reward, the dialog shows it before it can
    /// be claimed.
    /// </summary>
    private readonly ShownTerms<int> _terms;
    private bool _closeClicked;
    private bool _claiming;
    private bool _isPaid;

    public LevelUpDialog() => _terms = new(() => LevelOf(GameState.Player.LevelState[Parameters.LevelConfigEtid]), ShowLevel);

    private static MegaRewardsManager Offers => ServiceLocator.MegaRewards;

    /// <summary>Celebrates a level that the player hasn't seen yet. Returns false if there is none.</summary>
    public static async Task<bool> DisplayIfDue()
    {
        if (!HasUnseenLevelUp(out int levelConfigEtid))
        {
            return false;
        }

        await Display(levelConfigEtid);
        return true;
    }

    /// <summary>Finds a level track on which the player has reached a level that they haven't seen yet.</summary>
    public static bool HasUnseenLevelUp(out int levelConfigEtid)
    {
        foreach (var (etid, state) in GameState.Player.LevelState)
        {
            if (state.SeenLevelIndex < state.LevelIndex)
            {
                levelConfigEtid = etid;
                return true;
            }
        }

        levelConfigEtid = -1;
        return false;
    }

    /// <summary>Completes when the dialog closes, or immediately if there is nothing to show.</summary>
    public static async Task Display(int levelConfigEtid)
    {
        ServiceLocator.Sound.PlayClip("LevelComplete");
        if (!GameState.Player.LevelState.TryGetValue(levelConfigEtid, out var state))
        {
            _log.Error($"cannot open level up dialog for config etid {levelConfigEtid} no level state");
            return;
        }

        var rewards = FindRewards(state);
        if (rewards.Count == 0)
        {
            _log.Error($"cannot open level up dialog for config etid {levelConfigEtid} no grants");
            return;
        }

        await new LevelUpDialogParams
        {
            LevelConfigEtid = levelConfigEtid,
            ResourceGrants = rewards,
            NewLevel = LevelOf(state),
        }.Open();
        await ServiceLocator.RewardedPlay.TryCelebrateLevelUp();
    }

    /// <summary>The rewards are paid however the player leaves.</summary>
    public override void OnEscapePressed() => OnCloseClicked().WrapErrors();

    protected override void Show()
    {
        ClaimX2Button.SetActive(Feature.IsUnlocked(KnownETs.FeatureTurnRv) && ServiceLocator.Ads.IsRewardedVideoAvailable());
        _terms.Draw();
    }

    private static int LevelOf(LevelState state) => state.LevelIndex + 1;

    private static List<Grant> FindRewards(LevelState state)
    {
        List<Grant> rewards = [.. state.UnseenGrants.OrderByDescending(grant => grant.GrantSubjectId == KnownETs.Gems)];
        if (GameState.Player.GetExperimentVariant(ExperimentNames.MegaRewardsV2, 0) >= 1 && Offers.IsAvailable(MegaRewardsManager.MegaRewardsPlacementLevelUp, ignoreCooldown: false))
        {
            rewards.Add(Offers.CreateMegaRewardGrant());
        }

        return rewards;
    }

    private void ShowLevel(int level)
    {
        if (level != Parameters.NewLevel)
        {
            (Parameters.NewLevel, Parameters.ResourceGrants) = (level, FindRewards(GameState.Player.LevelState[Parameters.LevelConfigEtid]));
        }

        HeaderText.Text = Loc.alize("level_reached", "levelNum", StringUtils.FormatNumber(level));
        RewardLineItem.RenderAll(RewardItems, Parameters.ResourceGrants);
    }

    private Task OnCloseClicked() => _claiming || _closeClicked || _terms.Hold(out _) ? Leave() : Task.CompletedTask;

    private async Task Leave()
    {
        if (_closeClicked)
        {
            return;
        }

        _closeClicked = true;
        Buttons.SetActive(false);
        if (!_isPaid)
        {
            await Pay();
        }

        Stats.Count(StatsAction.xp_level_reached, (StatsProp.level, Parameters.NewLevel));
        ServiceLocator.Adjust.LogLevelUp(Parameters.NewLevel);
        await WhileOpen(Parameters.Flight.SendAll(RewardItems));
        if (Parameters.ResourceGrants.Exists(IsOffer) && Offers.GetLoadedRewardsForPlacement(MegaRewardsManager.MegaRewardsPlacementLevelUp) is { } offers)
        {
            await WhileOpen(MegaRewardsOfferDialog.Display(offers));
        }

        Close();
    }

    /// <summary>Doubles the rewards if the player watches a video. The dialog then closes automatically, even if the video was cancelled.</summary>
    private async Task OnClaimX2Clicked()
    {
        if (_claiming || _closeClicked || !_terms.Hold(out _))
        {
            return;
        }

        _claiming = true;
        Buttons.SetActive(false);
        bool isDoubled = await SpawnRewardedVideo.Watch(DoubleSource);
        _terms.Draw();
        if (isDoubled)
        {
            await Pay(RewardGrantsCommand.Create(Parameters.ResourceGrants.Where(grant => !IsOffer(grant)), GrantContextType.LevelUpX2));
            await Wait(0.5);
            RewardItems.ForEach(item => item.ShowDoubled());
        }

        await Wait(2);
        await Leave();
    }

    /// <summary>Pays all rewards of the level in one batch, because none of them can be claimed once the level is marked as seen.</summary>
    private async Task Pay(params PlayerCommand[] more)
    {
        _isPaid = true;
        var results = await PlayerCommand.EnqueueTogether([
            AcknowledgeLevelUpCommand.Create(Parameters.LevelConfigEtid),
            .. ServiceLocator.RewardedPlay.GetLevelCommands(GameState.Player.LevelState[Parameters.LevelConfigEtid]),
            .. more]);
        if (!IsClosed)
        {
            Parameters.Flight.Add(results.SelectMany(result => result.Given));
        }
    }

    private static bool IsOffer(Grant grant) => grant.GrantType == GrantType.MegaRewardGrant;
}
