/*
 * Validates the script's template, then records the completion, grants the rewards, completes
 * related scripts and sets flags. Both error results are returned before the player is changed.
 */
namespace Studio.Game;

/// <summary>Marks a tutorial script as completed, and grants its rewards.</summary>
public sealed partial class CompleteFTUEScriptCommand : ISimpleCommand
{
    private static readonly Logger _log = Logger.For<CompleteFTUEScriptCommand>();

    public static PlayerCommand Create(EntityTemplate et) =>
        new() { CompleteFtueScript = new CompleteFTUEScriptCommand { EntityTemplateId = et.EntityTemplateId } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info($"Executing complete ftue script command {EntityTemplateId}");
        if (player.GetEntityTemplateById(EntityTemplateId) is not { } et)
        {
            return PlayerCommandResult.Error($"Unknown entity template: {EntityTemplateId}");
        }

        if (et.Components.Uxscript is not { } script)
        {
            return PlayerCommandResult.Error($"Entity template wasn't a ux script {EntityTemplateId}");
        }

        // A repeated command returns OK without granting the rewards again.
        if (player.IsUXScriptComplete(et))
        {
            _log.Warn($"Duplicate complete for ftue script {EntityTemplateId}");
            return PlayerCommandResult.OK();
        }

        player.MarkUXScriptComplete(et);
        ServiceLocator.Grants.ProcessGrants(script.CompletionGrants, player, now, new GrantContext(GrantContextType.FTUE));
        // Only marks these scripts: their own CompletionGrants aren't processed here. If script A
        // lists B, a later command for B ends at the duplicate check above, without rewards.
        // Unknown ids are skipped.
        foreach (int other in script.OnCompleteOtherUxScriptsToCompleteEtids)
        {
            if (player.GetEntityTemplateById(other) is { } otherScript)
            {
                player.MarkUXScriptComplete(otherScript);
            }
        }

        // Overwrites any earlier value, so a flag that was 0 or 2 becomes 1.
        foreach (string flag in script.OnCompleteFlags)
        {
            player.Flags[flag] = 1;
        }

        return PlayerCommandResult.OK();
    }
}
