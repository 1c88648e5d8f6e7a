using System.Security.Cryptography;
using System.Text;

namespace Studio.Game;

/// <summary>
/// Encrypts the player's save on the device with AES-256-CBC. Both the key and the initialization vector are derived from a password. The same text
/// always results in the same bytes, and there is no protection against tampering.
/// </summary>
public sealed class CryptUtil : IDisposable
{
    private const int Iterations = 1000;
    private readonly Aes _encryptor = Aes.Create();

    public CryptUtil(string key)
        : this(key, GameApp.Current.Settings.LocalSaveSalt)
    {
    }

    public CryptUtil(string key, string saltInHex)
    {
        byte[] derived = Rfc2898DeriveBytes.Pbkdf2(key, Convert.FromHexString(saltInHex), Iterations, HashAlgorithmName.SHA1, 48);
        _encryptor.Key = derived[..32];
        _encryptor.IV = derived[32..];
    }

    public byte[] Encrypt(string? plainText) =>
        string.IsNullOrEmpty(plainText) ? [] : _encryptor.EncryptCbc(Encoding.Unicode.GetBytes(plainText), _encryptor.IV);

    /// <summary>Throws a <see cref="CryptographicException"/> in most cases if the password is wrong.</summary>
    public string Decrypt(byte[] bytes) =>
        bytes.Length == 0 ? "" : Encoding.Unicode.GetString(_encryptor.DecryptCbc(bytes, _encryptor.IV));

    public void Dispose() => _encryptor.Dispose();
}
