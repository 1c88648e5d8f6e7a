/*
 * Starts with a Result of true; the exchange dialog looks up its album itself.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="AlbumEventStarsExchangeDialog"/>.</summary>
public sealed class AlbumEventStarsExchangeDialogParams : BaseDialogParams<bool>
{
    public AlbumEventStarsExchangeDialogParams()
    {
        Result = true;
    }
}
