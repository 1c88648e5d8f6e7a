using System.Security.Cryptography;

namespace Studio.Backend;

/// <summary>
/// Hashes passwords with a salt and a slow algorithm. Only a few are hashed at the same time, so that someone who guesses passwords doesn't slow down
/// everyone else.
/// </summary>
internal sealed class Passwords : IDisposable
{
    private const int Iterations = 210_000;
    private const int SaltBytes = 16;
    private const int HashBytes = 32;
    private readonly SemaphoreSlim _turns = new(Math.Max(1, System.Environment.ProcessorCount / 4));

    /// <summary>Returns a hash that includes its own parameters, so that later passwords can be hashed with stronger ones.</summary>
    public async Task<string> Hash(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return $"pbkdf2-sha512.{Iterations}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(await Derive(password, salt, Iterations))}";
    }

    /// <summary>Returns the credential's existing hash if it matches the password, so that a repeated request can be recognised.</summary>
    public async Task<string> Hash(string password, Credential? known) =>
        known is not null && await IsRight(password, known.Password) ? known.Password : await Hash(password);

    public async Task<bool> IsRight(string password, string hash)
    {
        string[] parts = hash.Split('.');
        if (parts.Length != 4)
        {
            return false;
        }

        byte[] derived = await Derive(password, Convert.FromBase64String(parts[2]), int.Parse(parts[1]));
        return CryptographicOperations.FixedTimeEquals(Convert.FromBase64String(parts[3]), derived);
    }

    public void Dispose() => _turns.Dispose();

    private async Task<byte[]> Derive(string password, byte[] salt, int iterations)
    {
        await _turns.WaitAsync();
        try
        {
            return await Task.Run(() => Rfc2898DeriveBytes.Pbkdf2(password, salt, iterations, HashAlgorithmName.SHA512, HashBytes));
        }
        finally
        {
            _turns.Release();
        }
    }
}
