using System.Globalization;

namespace Studio.Game;

/// <summary>Background for the device's tracking permission prompt. It closes together with the prompt.</summary>
public sealed class ATTBackgroundPromptDialog : BaseDialog<ATTBackgroundPromptDialogParams>
{
    /// <summary>Its states are named after the variants of the experiment.</summary>
    public StateSwitch VariantSwitch = null!;

    public static Task<bool> Display(string context) => new ATTBackgroundPromptDialogParams { Context = context }.Open();

    /// <summary>Ignored, because only the device's prompt can be answered.</summary>
    public override void OnEscapePressed() { }

    protected override void Show()
    {
        VariantSwitch.State = GameState.Player.GetExperimentVariant(ExperimentNames.IdfaBackgroundPrompt, 0).ToString(CultureInfo.InvariantCulture);
        Ask().WrapErrors();
    }

    /// <summary>Waits two frames first, so that this dialog is visible before the device's prompt covers the game.</summary>
    private async Task Ask()
    {
        await WhileOpen(GameApp.Current.Waits.EndOfFrame());
        await WhileOpen(GameApp.Current.Waits.EndOfFrame());
        Parameters.Result = await WhileOpen(InterstitialPlanner.DoAdjustNativeAttPrompt(Parameters.Context));
        Close();
    }
}
