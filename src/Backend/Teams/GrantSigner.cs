using System.Security.Cryptography;
using System.Text;

namespace Studio.Backend;

/// <summary>
/// Signs the rewards that team members get for helping each other, so that each can only be used once, and only by the right player. The setting
/// "GrantSigningKey" must be the same as in the games.
/// </summary>
internal sealed class GrantSigner(IConfiguration configuration)
{
    public string Sign(string payload, string requestId, long askerId, long helperId) => Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(
        FormattableString.Invariant($"{payload}-{configuration["GrantSigningKey"]}-{requestId}-{askerId}-{helperId}"))));
}
