using Google.Protobuf;

namespace Studio.Game;

/// <summary>The form in which the player's record is kept: enciphered JSON, or its binary encoding in builds that say so.</summary>
internal sealed class PlayerPayload(Environment environment)
{
    private readonly CryptUtil? _crypt = environment.SaveAsJSON ? new CryptUtil(environment.NextTurnSessionId) : null;

    /// <summary>Writes and reads a record that nobody plays, so that the code is ready when the player's comes.</summary>
    public static void WarmUp(Environment environment)
    {
        var payload = new PlayerPayload(environment);
        var player = new Player { Id = 1, Subscriptions = new SubscriptionState(), PlayerHistory = new PlayerHistory() };
        payload.Read(ByteString.CopyFrom(payload.Write(player)));
    }

    public byte[] Write(Player player) => _crypt is null ? player.ToByteArray() : _crypt.Encrypt(ToJson(player));

    /// <summary>Fails in one way or another when the bytes are damaged.</summary>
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
            // A text that was cut inside an emoji has no JSON form. The binary encoding puts a sign for a lost letter there.
            return JsonFormatter.Default.Format(Player.Parser.ParseFrom(player.ToByteArray()));
        }
    }
}
