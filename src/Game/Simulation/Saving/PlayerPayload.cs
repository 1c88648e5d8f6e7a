using Google.Protobuf;

namespace Studio.Game;

/// <summary>Serializes the player record, either as encrypted JSON or in binary format, depending on the build.</summary>
internal sealed class PlayerPayload(Environment environment)
{
    private readonly CryptUtil? _crypt = environment.SaveAsJSON ? new CryptUtil(environment.NextTurnSessionId) : null;

    /// <summary>Writes and reads a dummy record, so that the code is already compiled when the player's record is loaded.</summary>
    public static void WarmUp(Environment environment)
    {
        var payload = new PlayerPayload(environment);
        var player = new Player { Id = 1, Subscriptions = new SubscriptionState(), PlayerHistory = new PlayerHistory() };
        payload.Read(ByteString.CopyFrom(payload.Write(player)));
    }

    public byte[] Write(Player player) => _crypt is null ? player.ToByteArray() : _crypt.Encrypt(ToJson(player));

    /// <summary>Throws various exceptions if the data is damaged.</summary>
    public Player Read(ByteString payload) => _crypt is null
        ? RecordReader.Read<Player>(payload.Span)
        : RecordReader.ReadJson<Player>(_crypt.Decrypt(payload.ToByteArray()));

    private static string ToJson(Player player)
    {
        try
        {
            return JsonFormatter.Default.Format(player);
        }
        catch (ArgumentException)
        {
            // A string truncated in the middle of an emoji can't be converted to JSON. Binary serialization first replaces the invalid character.
            return JsonFormatter.Default.Format(Player.Parser.ParseFrom(player.ToByteArray()));
        }
    }
}
