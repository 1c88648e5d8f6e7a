/*
 * Lets tests run their own code as a player command. The Create overloads lead to the one that
 * takes the full delegate, and Wrap hides the resulting object in a regular PlayerCommand that can
 * be enqueued.
 */
using System.Reflection;

namespace Studio.Game.Tests;

/// <summary>A player command whose effect is defined by a test. It is sent as one of the commands that do nothing.</summary>
internal class TestCommand(Func<Player, PlayerCommandExecutionContext, Task<PlayerCommandResult>> execute) : IPlayerCommand
{
    public static PlayerCommand Create(Action run) => Create(_ => run());

    public static PlayerCommand Create(Action<Player> run) => Create((player, _) =>
    {
        run(player);
        return Task.FromResult(PlayerCommandResult.OK());
    });

    public static PlayerCommand Create(Func<Player, PlayerCommandExecutionContext, Task<PlayerCommandResult>> execute) =>
        Wrap(new TestCommand(execute));

    public static PlayerCommand CreateUrgent() => Wrap(new Urgent());

    /// <summary>
    /// The command fails by returning an error result, not by throwing.
    /// </summary>
    public static PlayerCommand CreateFailing(string message) => Create((_, _) => Task.FromResult(PlayerCommandResult.Error(message)));

    public Task<PlayerCommandResult> ExecuteCommand(
        Player player, PlayerCommand containingCommand, PlayerCommandBatch containingBatch, PlayerCommandExecutionContext context) =>
        execute(player, context);

    private static PlayerCommand Wrap(IPlayerCommand implementation)
    {
        var command = new PlayerCommand { Dummy = new() };
        // The private field is reached by its name, so renaming it breaks this only at run time.
        // Dummy has to be set first, because its value is what gets replaced here.
        typeof(PlayerCommand).GetField("playerCommandInternal_", BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(command, implementation);
        return command;
    }

    /// <summary>
    /// Succeeds without touching the player; only the ICommandUrgent interface sets it apart.
    /// </summary>
    private sealed class Urgent() : TestCommand((_, _) => Task.FromResult(PlayerCommandResult.OK())), ICommandUrgent;
}
