using System.Security.Cryptography;
using System.Text;

namespace Studio.Backend;

/// <summary>Signs what members get for their help, so that a game takes it once and for itself. The setting "GrantSigningKey" is the games'.</summary>
internal sealed class GrantSigner(IConfiguration configuration)
{
    public string Sign(string payload, string requestId, long askerId, long helperId) => Convert.ToHexString(MD5.HashData(Encoding.ASCII.GetBytes(
        FormattableString.Invariant($"{payload}-{configuration["GrantSigningKey"]}-{requestId}-{askerId}-{helperId}"))));
}
