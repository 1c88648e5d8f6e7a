namespace Studio.Game;

/// <summary>Removes a used promotion code from the pending reports, after the service has received it.</summary>
public sealed partial class ForgetUsedCodeCommand : ISimpleCommand
{
    public static PlayerCommand Create(string payload) => new() { ForgetUsedCode = new() { Payload = payload } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        foreach (var known in player.UsedCodesDue.Where(used => used.Payload == Payload).ToList())
        {
            player.UsedCodesDue.Remove(known);
        }

        return PlayerCommandResult.OK();
    }
}
