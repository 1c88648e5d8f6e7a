namespace Studio.Game;

public sealed partial class AdjustManager
{
    /// <summary>Sends an event only once per player. Returns false if it was sent before.</summary>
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
