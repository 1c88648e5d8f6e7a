namespace Studio.Game;

// A season's end that the player has not seen, because the game was closed after the match, or the match was given up here.
public sealed partial class LobbyScreenView
{
    /// <summary>False when there is nothing to tell.</summary>
    internal static bool TellOfSeasonEnd()
    {
        if (!ZomperGameManager.HasSeasonNews)
        {
            return false;
        }

        ServiceLocator.Zomper.TellOfSeasons().WrapErrors();
        return true;
    }
}
