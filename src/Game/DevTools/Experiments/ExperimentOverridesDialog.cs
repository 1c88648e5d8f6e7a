namespace Studio.Game;

/// <summary>All experiments, each with the variant that the player has. A developer can choose others; the game then starts anew with them.</summary>
public sealed class ExperimentOverridesDialog : BaseDialog<ExperimentOverridesDialogParams>
{
    public ScrollingListView View = null!;

    /// <summary>The chosen variants, by the experiment's name.</summary>
    public Dictionary<string, int> Overrides { get; } = [];

    public bool DidChange { get; private set; }

    /// <summary>Ends when the dialog closes without a restart.</summary>
    public static Task<bool> Display() => new ExperimentOverridesDialogParams().Show<ExperimentOverridesDialogParams>().Promise.Task;

    /// <summary>Chooses a variant, or none.</summary>
    public void Override(string name, int? variant)
    {
        DidChange = true;
        if (variant is { } chosen)
        {
            Overrides[name] = chosen;
        }
        else
        {
            Overrides.Remove(name);
        }

        ShowRows(staysInPlace: true);
    }

    /// <summary>What was chosen counts, however the dialog is left.</summary>
    public override void OnEscapePressed() => OnCloseCLicked().WrapErrors();

    protected override void Show()
    {
        Overrides.MergeIn(GameState.RewardedUser?.ExperimentOverrides);
        Overrides.MergeIn(GameState.Player.ExperimentOverrides);

        View.Init();
        ShowRows(staysInPlace: false);
    }

    /// <summary>The experiments of rewarded play's service, for who takes part in it.</summary>
    private static List<string> RewardedNames => GameState.RewardedUser is null ? [] : KnownRewardedExperiments.GetAllExperimentNames();

    private void ShowRows(bool staysInPlace) => View.Populate(
        RewardedNames.Order(StringComparer.Ordinal).Concat(ExperimentManager.GetAllExperimentNames().OrderDescending(StringComparer.Ordinal))
            .Select(name => new ExperimentOverrideItemData { ExperimentName = name, ContainingDialog = this }),
        staysInPlace);

    private Task OnClearClick()
    {
        DidChange = true;
        Overrides.Clear();
        return OnCloseCLicked();
    }

    private async Task OnCloseCLicked()
    {
        if (!DidChange)
        {
            Close();
            return;
        }

        ServiceLocator.SimulationManager.PersistenceEnabled = true;
        if (GameState.RewardedUser is not null)
        {
            await ServiceLocator.RewardedPlay.DevSetExperimentOverrides(Overrides.Where(variant => RewardedNames.Contains(variant.Key)));
        }

        await SetExperimentOverridesCommand.Create(Overrides.Where(variant => !RewardedNames.Contains(variant.Key))).Enqueue();
        await ForceResetAllEngagementModValuesCommand.Create().Enqueue();
        MainGame.Instance.Restart();
    }
}
