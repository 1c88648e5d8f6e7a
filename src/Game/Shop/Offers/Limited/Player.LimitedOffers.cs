namespace Studio.Game;

public sealed partial class Player
{
    internal LTOState GetOrAddLtoState(int etid)
    {
        if (!LtoState.TryGetValue(etid, out var state))
        {
            LtoState[etid] = state = new() { EntityTemplateId = etid };
        }

        return state;
    }

    /// <summary>Makes a change to an offer, if the id is one's.</summary>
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

        change(et);
        return PlayerCommandResult.OK();
    }
}
