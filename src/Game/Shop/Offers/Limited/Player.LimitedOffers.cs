/*
 * Gives the offer commands their access to LtoState. ChangeLto checks the id, then runs the
 * command's callback, which gets the state from GetOrAddLtoState.
 */
namespace Studio.Game;

public sealed partial class Player
{
    internal LTOState GetOrAddLtoState(int etid)
    {
        if (!LtoState.TryGetValue(etid, out var state))
        {
            // Stored before it is returned, so the caller's changes are kept.
            LtoState[etid] = state = new() { EntityTemplateId = etid };
        }

        return state;
    }

    /// <summary>Applies a change to a limited-time offer. Returns an error if the id is invalid.</summary>
    internal PlayerCommandResult ChangeLto(int etid, Action<EntityTemplate> change)
    {
        if (GetEntityTemplateById(etid) is not { } et)
        {
            return PlayerCommandResult.Error($"Couldn't find an LTO by id {etid}");
        }

        if (et.Components?.Lto is null)
        {
            return PlayerCommandResult.Error("Provided entity template wasn't an LTO");
        }

        // Callbacks can rely on the Lto component not being null.
        change(et);
        return PlayerCommandResult.OK();
    }
}
