/*
 * Queues an event that carries the command's id and has the command's type as its subject, so a
 * listener can subscribe to one type of command.
 */
using static Studio.Game.ModelEvent;

namespace Studio.Game;

/// <summary>Raised when a command has run, successfully or not.</summary>
public sealed partial class CommandProcessedModelEvent : ISubjectModelEvent
{
    public static ModelEventTypeOneofCase Case => ModelEventTypeOneofCase.CommandProcessed;

    public static void Raise(Player player, string commandId, string commandType) =>
        player.RaiseEvent(new ModelEvent { Subject = commandType, CommandProcessed = new() { CommandId = commandId } });
}
