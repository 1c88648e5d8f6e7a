using System.Security.Cryptography;

namespace Studio.Backend;

/// <summary>Keeps passwords as slow, salted hashes. Few are made at a time, so that the others don't wait for whoever guesses.</summary>
internal sealed class Passwords : IDisposable
{
    private const int Iterations = 210_000;
    private const int SaltBytes = 16;
    private const int HashBytes = 32;
    private readonly SemaphoreSlim _turns = new(Math.Max(1, System.Environment.ProcessorCount / 4));

    /// <summary>Holds what it takes to check it, so that later passwords can be hashed more strongly.</summary>
    public async Task<string> Hash(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(SaltBytes);
        return $"pbkdf2-sha512.{Iterations}.{Convert.ToBase64String(salt)}.{Convert.ToBase64String(await Derive(password, salt, Iterations))}";
    }

    /// <summary>Gives the hash that a credential has already when it is of this password, so that a repeated request can be told by it.</summary>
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
