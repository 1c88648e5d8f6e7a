/*
 * Builds a chat room from a history of five messages whose localization data is broken in
 * different ways, and checks the text that each one shows. A message that can't be localized falls
 * back to its plain text.
 */
using System.Text;

namespace Studio.Game.Tests;

public sealed class ChatMessageTest
{
    [Fact]
    public void A_malformed_chat_message_does_not_affect_the_others()
    {
        using var game = new ScreenGame();
        game.Do(() =>
        {
            // 60 values, each of which contains the next one twice.
            var loop = new StringBuilder("""{"key":{"key":"level_label"},"substitutions":{"levelNum":{"literal":"{a0}"}""");
            for (int i = 0; i < 60; i++)
            {
                // Each value is its successor twice: `a0` is "{a1}{a1}". Expanding all 60 levels
                // would give 2^60 copies.
                loop.Append(System.Globalization.CultureInfo.InvariantCulture, $$$""","a{{{i}}}":{"literal":"{a{{{i + 1}}}}{a{{{i + 1}}}}"}""");
            }

            string[] blobs = ["""{"key":1e999}""", "{", """{"key":{"key":"level_label"},"substitutions":{"levelNum":{}}}""", loop + "}}", ""];
            var joined = new Dictionary<string, object?>
            {
                ["RoomId"] = "room",
                ["History"] = blobs.Select((blob, i) => (object?)new Dictionary<string, object?>
                {
                    ["UniqueId"] = $"{i}",
                    ["MessageType"] = "UserLocalizedTypedMessage",
                    ["SentBy"] = 5L,
                    ["SentOn"] = 7L,
                    ["RoomId"] = "room",
                    ["Text"] = "Hi",
                    ["LocBlob"] = blob,
                }).ToList(),
            };
            var room = new ChatRoom(null!, joined, ChatRoomType.Team, []);
            // Only the fourth message has a usable substitution. It is filled in once, and the
            // `{a0}` that this brings in stays as text.
            Assert.Equal(["Hi", "Hi", "Hi", "Level {a0}", "Hi"], room.LoadedMessages.Select(message => message.Text));
        });
    }
}
