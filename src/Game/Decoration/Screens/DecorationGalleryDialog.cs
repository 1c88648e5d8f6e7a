namespace Studio.Game;

/// <summary>All worlds: those that are built, the one that the player builds now, and those to come.</summary>
public sealed class DecorationGalleryDialog : BaseDialog<DecorationGalleryDialogParams>
{
    public DecorationWorldListView ListView = null!;

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display() => new DecorationGalleryDialogParams().Open();

    protected override void Show()
    {
        ListView.Setup();
    }
}
