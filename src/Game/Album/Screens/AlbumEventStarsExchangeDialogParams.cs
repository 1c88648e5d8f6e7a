namespace Studio.Game;

/// <summary>Asks what the player's stars bring.</summary>
public sealed class AlbumEventStarsExchangeDialogParams : BaseDialogParams<bool>
{
    public AlbumEventStarsExchangeDialogParams()
    {
        Result = true;
    }
}
