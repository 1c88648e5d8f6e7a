using System.Security.Cryptography;
using System.Text;

namespace Studio.Game;

/// <summary>Digests as hexadecimal text, in the letter case that the services expect of each.</summary>
public static class HashUtils
{
    /// <summary>Upper case; a character outside ASCII counts as "?".</summary>
    public static string CreateMD5(string input) => CreateMD5(Encoding.ASCII.GetBytes(input));

    public static string CreateMD5(byte[] inputBytes) => Convert.ToHexString(MD5.HashData(inputBytes));

    public static string SHA1(string data) =>
        Convert.ToHexStringLower(System.Security.Cryptography.SHA1.HashData(Encoding.UTF8.GetBytes(data)));

    public static string SHA256(string data) =>
        Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(Encoding.UTF8.GetBytes(data)));
}
