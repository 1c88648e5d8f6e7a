namespace Studio.Game;

/// <summary>Shows all worlds: completed, current and future ones.</summary>
public sealed class DecorationGalleryDialog : BaseDialog<DecorationGalleryDialogParams>
{
    public DecorationWorldListView ListView = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display() => new DecorationGalleryDialogParams().Open();

    protected override void Show()
    {
        ListView.Setup();
    }
}
