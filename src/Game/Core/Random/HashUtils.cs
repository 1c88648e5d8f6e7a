using System.Security.Cryptography;
using System.Text;

namespace Studio.Game;

/// <summary>Computes hashes as hexadecimal text, in the letter case that the services expect for each of them.</summary>
public static class HashUtils
{
    /// <summary>Returns the hash in upper case. Characters outside ASCII count as "?".</summary>
    public static string CreateMD5(string input) => CreateMD5(Encoding.ASCII.GetBytes(input));

    public static string CreateMD5(byte[] inputBytes) => Convert.ToHexString(MD5.HashData(inputBytes));

    public static string SHA1(string data) =>
        Convert.ToHexStringLower(System.Security.Cryptography.SHA1.HashData(Encoding.UTF8.GetBytes(data)));

    public static string SHA256(string data) =>
        Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(Encoding.UTF8.GetBytes(data)));
}
