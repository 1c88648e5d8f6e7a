using System.Security.Cryptography;

namespace Studio.Backend;

/// <summary>Keeps passwords as slow, salted hashes.</summary>
internal static class Passwords
{
    private const int Iterations = 210_000;
    private const int SaltBytes = 16;
    private const int HashBytes = 32;

    /// <summary>Holds what it takes to check it, so that later passwords can be hashed more strongly.</summary>
    public static string Hash(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return $"pbkdf2-sha512.{Iterations}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(Derive(password, salt, Iterations))}";
    }

    /// <summary>Gives the hash that a credential has already when it is of this password, so that a repeated request can be told by it.</summary>
    public static string Hash(string password, Credential? known) =>
        known is not null && IsRight(password, known.Password) ? known.Password : Hash(password);

    public static bool IsRight(string password, string hash)
    {
        string[] parts = hash.Split('.');
        return parts.Length == 4 && CryptographicOperations.FixedTimeEquals(
            Convert.FromBase64String(parts[3]), Derive(password, Convert.FromBase64String(parts[2]), int.Parse(parts[1])));
    }

    private static byte[] Derive(string password, byte[] salt, int iterations) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, iterations, HashAlgorithmName.SHA512, HashBytes);
}
