namespace Studio.Game;

public sealed partial class AdjustManager
{
    /// <summary>Sends an event once in a player's life, and tells whether it was sent now.</summary>
    public bool LogEventOnce(string token)
    {
        string flag = "Adjust_" + token;
        if (GameState.Player is not { } player || player.CheckFlag(flag, false, 0))
        {
            return false;
        }

        SetFlagCommand.Create(flag, 1).Enqueue().WrapErrors();
        LogEvent(token);
        return true;
    }
}
