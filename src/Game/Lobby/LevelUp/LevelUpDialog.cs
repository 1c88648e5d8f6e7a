using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>Celebrates a new level and hands its rewards over, once.</summary>
public sealed class LevelUpDialog : BaseDialog<LevelUpDialogParams>
{
    private static readonly Logger _log = Logger.For<LevelUpDialog>();

    public ResourceWidget GemWidget = null!;
    public List<RewardLineItem> RewardItems = [];
    public Button ClaimButton = null!;

    private CanvasGroup? _purseBelow;
    private bool _closeClicked;

    /// <summary>Finds a track on which the player has reached a level without having seen it yet.</summary>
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

    /// <summary>Ends when the dialog is closed, or at once when there is nothing to show.</summary>
    public static async Task Display(int levelConfigEtid)
    {
        ServiceLocator.Sound.PlayClip("LevelComplete");
        if (!GameState.Player.LevelState.TryGetValue(levelConfigEtid, out var state))
        {
            _log.Error($"cannot open level up dialog for config etid {levelConfigEtid} no level state");
            return;
        }

        if (state.UnseenGrants.Count == 0)
        {
            _log.Error($"cannot open level up dialog for config etid {levelConfigEtid} no grants");
            return;
        }

        await new LevelUpDialogParams
        {
            LevelConfigEtid = levelConfigEtid,
            ResourceGrants = [.. state.UnseenGrants.OrderByDescending(grant => grant.GrantSubjectId == KnownETs.Coins)],
            NewLevel = state.LevelIndex + 1,
        }.Open();
    }

    /// <summary>However the player leaves, the rewards come along.</summary>
    public override void OnEscapePressed() => OnCloseClicked().WrapErrors();

    protected override void Show()
    {
        HeaderText.Text = Loc.alize("level_reached", "levelNum", Parameters.NewLevel.ToString(CultureInfo.CurrentCulture));
        // Two purses would shine through each other.
        _purseBelow = ResourceWidgets.Current?.Find(KnownETs.Coins)?.SceneObject.GetOrAddComponent<CanvasGroup>();
        _purseBelow.SafeSetAlpha(0);
        GemWidget.Init(KnownETs.Coins);
        // It counts when the gems have landed, not when they are booked.
        GemWidget.UnSubscribe();
        for (int i = 0; i < RewardItems.Count; i++)
        {
            RewardItems[i].Render(Parameters.ResourceGrants.ElementAtOrDefault(i));
        }
    }

    protected override void BeforeClose() => _purseBelow.Live().SafeSetAlpha(1);

    private async Task OnCloseClicked()
    {
        if (_closeClicked)
        {
            return;
        }

        _closeClicked = true;
        ClaimButton.SceneObject.SetActive(false);
        await AcknowledgeLevelUpCommand.Create(Parameters.LevelConfigEtid).Enqueue();
        Stats.Count(StatsAction.xp_level_reached, (StatsProp.level, Parameters.NewLevel));
        if (Parameters.ResourceGrants[0] is { GrantType: GrantType.ResourceGrant, GrantSubjectId: KnownETs.Coins })
        {
            await WhileOpen(Doober.Spawn(RewardItems[0].IconContainer!.Transform, GemWidget.IconRt, autoPlay: true, KnownETs.Coins));
            GemWidget.TweenToCurrentValue(0.5f);
            await WhileOpen(App.Waits.Milliseconds(600));
        }

        Close();
    }
}
