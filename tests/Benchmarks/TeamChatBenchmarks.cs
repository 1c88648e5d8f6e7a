/*
 * Compares adding a line to a team chat of 1,000 lines with adding one to a chat of 50. Open
 * starts a game for each, creates a team, waits for its chat room, fills it and displays the team
 * dialog. Say then adds one more line and runs a frame, and both games stay alive during the
 * comparison.
 */
using System.Globalization;
using Studio.Game;
using Studio.Game.Tests;

namespace Studio.Benchmarks;

public static class TeamChatBenchmarks
{
    private static int _lines;

    public static void ANewLineInALongChat()
    {
        using var longChat = Open(1000, out var longRoom);
        using var shortChat = Open(50, out var shortRoom);
        Bench.Compare("A new line in a chat of 1,000", () => Say(longChat, longRoom), "in one of 50", () => Say(shortChat, shortRoom), 1.2, 101);
    }

    private static void Say(StartedGame game, ChatRoom room) => game.Game.Do(() =>
    {
        room.ReceiveMessage(Line());
        game.Engine.Frame();
    });

    private static StartedGame Open(int lines, out ChatRoom room)
    {
        var game = new StartedGame();
        game.Engine.FramesPerDrawing = 1;
        game.Start();
        PurchaseTrial.GoHome(game);
        game.Game.Do(() => GameState.Player.PlayerStats = new() { GamesPlayed = 8 });
        game.Game.Do(() => ServiceLocator.Teams.CreateTeam("Chatterboxes", "owl", TeamJoinPolicy.TeamPolicyOpen, 0));
        game.WaitUntil(() => game.Game.Do(() => ServiceLocator.Chat.TeamChat is not null));
        // A lambda can't capture an out parameter, so the loop below uses this local.
        var found = room = game.Game.Do(() => ServiceLocator.Chat.TeamChat!);
        game.Game.Do(() =>
        {
            for (int i = 0; i < lines; i++)
            {
                found.ReceiveMessage(Line());
            }

            TeamDialog.Display().WrapErrors();
        });
        game.Game.Advance(2);
        return game;
    }

    /// <summary>
    /// The counter is shared by both chats and rises before SentOn reads it, so ids don't repeat:
    /// the first message has id 1 and time 1,700,000,001.
    /// </summary>
    private static ChatMessage Line() => ChatMessage.Parse(new()
    {
        ["UniqueId"] = (++_lines).ToString(CultureInfo.InvariantCulture),
        ["MessageType"] = "UserMessage",
        ["SentBy"] = GameState.Player.Id,
        ["SentOn"] = 1_700_000_000L + _lines,
        ["RoomId"] = "team",
        ["Language"] = "en-US",
        ["Text"] = "Who wants to play tonight? I still have two matches open.",
    })!;
}
