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
        GemWidget.Init(KnownETs.Coins);
        for (int i = 0; i < RewardItems.Count; i++)
        {
            RewardItems[i].Render(Parameters.ResourceGrants.ElementAtOrDefault(i));
        }
    }

    private async Task OnCloseClicked()
    {
        if (_closeClicked)
        {
            return;
        }

        _closeClicked = true;
        ClaimButton.SceneObject.SetActive(false);
        var result = await AcknowledgeLevelUpCommand.Create(Parameters.LevelConfigEtid).Enqueue();
        Parameters.Flight.Add(result.Given);
        Stats.Count(StatsAction.xp_level_reached, (StatsProp.level, Parameters.NewLevel));
        await WhileOpen(Parameters.Flight.SendAll(RewardItems));
        Close();
    }
}
