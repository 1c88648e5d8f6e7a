namespace Studio.Game;

/// <summary>Records whether the player accepted an unsolicited prompt. Players who decline repeatedly are asked less often.</summary>
public sealed partial class RecordForcedInterstitialResultCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<RecordForcedInterstitialResultCommand>();

    public static PlayerCommand Create(int entityTemplateId, bool result) =>
        new() { RecordForcedInterstitialResult = new() { EntityTemplateId = entityTemplateId, Result = result } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing RecordForcedInterstitialResult command.");
        var state = player.KeepForcedPresentation(EntityTemplateId);
        state.RejectStreak = Result ? 0 : state.RejectStreak + 1;
        return PlayerCommandResult.OK();
    }
}
