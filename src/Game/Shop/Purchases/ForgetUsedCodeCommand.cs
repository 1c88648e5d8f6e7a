namespace Studio.Game;

/// <summary>The service knows that a promotion code is used.</summary>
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
