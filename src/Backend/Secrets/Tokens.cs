using System.Security.Cryptography;
using System.Text;

namespace Studio.Backend;

/// <summary>Random texts that give access to something. The services only store their hashes.</summary>
internal static class Tokens
{
    public static string Make() => RandomNumberGenerator.GetHexString(64, lowercase: true);

    public static byte[] Hash(string token) => SHA256.HashData(Encoding.UTF8.GetBytes(token));
}
