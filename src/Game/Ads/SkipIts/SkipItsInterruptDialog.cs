namespace Studio.Game;

/// <summary>Comes before a video to a player without Skip-Its, who can get some here. The answer is true when there is one to use.</summary>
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
