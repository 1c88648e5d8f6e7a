using System.Globalization;

namespace Studio.Game;

/// <summary>Stands behind the device's question whether the player may be tracked, and goes with it.</summary>
public sealed class ATTBackgroundPromptDialog : BaseDialog<ATTBackgroundPromptDialogParams>
{
    /// <summary>Its looks are named by the variants of the experiment.</summary>
    public StateSwitch VariantSwitch = null!;

    public static Task<bool> Display(string context) => new ATTBackgroundPromptDialogParams { Context = context }.Open();

    /// <summary>Only the device's question has an answer.</summary>
    public override void OnEscapePressed() { }

    protected override void Show()
    {
        VariantSwitch.State = GameState.Player.GetExperimentVariant(ExperimentNames.IdfaBackgroundPrompt, 0).ToString(CultureInfo.InvariantCulture);
        Ask().WrapErrors();
    }

    /// <summary>The device covers the game at once, so the player sees this dialog first.</summary>
    private async Task Ask()
    {
        await WhileOpen(GameApp.Current.Waits.EndOfFrame());
        await WhileOpen(GameApp.Current.Waits.EndOfFrame());
        Parameters.Result = await WhileOpen(InterstitialPlanner.DoAdjustNativeAttPrompt(Parameters.Context));
        Close();
    }
}
