namespace Studio.Game;

/// <summary>Offers Skip-Its before a video to a player who has none.</summary>
public sealed class SkipItsInterruptDialog : BaseDialog<SkipItsInterruptDialogParams>
{
    public static Task<bool> Display() => new SkipItsInterruptDialogParams().Open();

    private async Task OnSkipAdClicked()
    {
        if (SkipIts.Balance > 0 || await WhileOpen(SkipItsShopDialog.Display()))
        {
            Parameters.Result = true;
            Close();
        }
    }
}
