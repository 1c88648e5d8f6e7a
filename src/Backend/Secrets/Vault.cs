using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using Studio.Game;

namespace Studio.Backend;

/// <summary>
/// Signs and encrypts with the services' secret: the setting "Secret" or, without it, a random key that is stored in the data folder and that only
/// this user can read.
/// </summary>
public sealed class Vault
{
    private const int KeyBytes = 32;
    private const int NonceBytes = 12;
    private const int TagBytes = 16;
    private readonly byte[] _secret;
    private readonly ConcurrentDictionary<string, byte[]> _keys = [];

    public Vault(IConfiguration configuration, DataFolder folder) =>
        _secret = configuration["Secret"] is { Length: > 0 } secret ? Encoding.UTF8.GetBytes(secret) : ReadKey(folder.File("services.key"));

    /// <summary>Returns a signature that only the services can create, and that is only valid for this purpose.</summary>
    public string Sign(string purpose, string text) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Key(purpose), Encoding.UTF8.GetBytes(text)));

    public bool IsSigned(string purpose, string text, string signature) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(Sign(purpose, text)), Encoding.UTF8.GetBytes(signature));

    public byte[] Encrypt(string purpose, string text)
    {
        byte[] plain = Encoding.UTF8.GetBytes(text);
        byte[] result = new byte[NonceBytes + TagBytes + plain.Length];
        var nonce = result.AsSpan(0, NonceBytes);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(Key(purpose), TagBytes);
        cipher.Encrypt(nonce, plain, result.AsSpan(NonceBytes + TagBytes), result.AsSpan(NonceBytes, TagBytes));
        return result;
    }

    /// <summary>Returns null if the data was encrypted with another secret.</summary>
    public string? Decrypt(string purpose, ReadOnlySpan<byte> bytes)
    {
        byte[] plain = new byte[bytes.Length - NonceBytes - TagBytes];
        using var cipher = new AesGcm(Key(purpose), TagBytes);
        try
        {
            cipher.Decrypt(bytes[..NonceBytes], bytes[(NonceBytes + TagBytes)..], bytes.Slice(NonceBytes, TagBytes), plain);
            return Encoding.UTF8.GetString(plain);
        }
        catch (AuthenticationTagMismatchException)
        {
            return null;
        }
    }

    private byte[] Key(string purpose) =>
        _keys.GetOrAdd(purpose, _ => HKDF.DeriveKey(HashAlgorithmName.SHA256, _secret, KeyBytes, info: Encoding.UTF8.GetBytes(purpose)));

    /// <summary>
    /// Reads the key, or creates one if there is none. If an existing key can't be read, the services don't start: with a new one, everything that
    /// the old key protects would be lost.
    /// </summary>
    private static byte[] ReadKey(string path)
    {
        byte[]? kept = GameFile.Read(path);
        if (kept is { Length: KeyBytes })
        {
            return kept;
        }

        byte[] key = RandomNumberGenerator.GetBytes(KeyBytes);
        try
        {
            if (kept is not null)
            {
                GameFile.SetAside(path);
            }

            Keep(path, key);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // If the key can't be written to this disk, neither can anything that it protects.
        }

        return key;
    }

    private static void Keep(string path, byte[] key)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        string next = path + ".new";
        File.Delete(next);
        using (var file = new FileStream(next, options))
        {
            file.Write(key);
            file.Flush(flushToDisk: true);
        }

        File.Move(next, path, overwrite: true);
    }
}
