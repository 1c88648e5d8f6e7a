namespace Studio.Game;

/// <summary>Lists all experiments with the player's variants. Developers can override them, which restarts the game.</summary>
public sealed class ExperimentOverridesDialog : BaseDialog<ExperimentOverridesDialogParams>
{
    public ScrollingListView View = null!;

    /// <summary>The overridden variants by experiment name.</summary>
    public Dictionary<string, int> Overrides { get; } = [];

    public bool DidChange { get; private set; }

    /// <summary>Completes when the dialog closes without restarting the game.</summary>
    public static Task<bool> Display() => new ExperimentOverridesDialogParams().Show<ExperimentOverridesDialogParams>().Promise.Task;

    /// <summary>Overrides a variant, or removes the override if it is null.</summary>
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

    /// <summary>Applies the changes, like the close button.</summary>
    public override void OnEscapePressed() => OnCloseCLicked().WrapErrors();

    protected override void Show()
    {
        Overrides.MergeIn(GameState.RewardedUser?.ExperimentOverrides);
        Overrides.MergeIn(GameState.Player.ExperimentOverrides);

        View.Init();
        ShowRows(staysInPlace: false);
    }

    /// <summary>The experiments of the rewarded play service, if the player takes part in it.</summary>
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
