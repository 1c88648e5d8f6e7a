using Google.Protobuf;

namespace Studio.Game;

/// <summary>The form in which the player's record is kept: enciphered JSON, or its binary encoding in builds that say so.</summary>
internal sealed class PlayerPayload(Environment environment)
{
    private readonly CryptUtil? _crypt = environment.SaveAsJSON ? new CryptUtil(environment.NextTurnSessionId) : null;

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
