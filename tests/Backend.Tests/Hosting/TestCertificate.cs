using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Studio.Backend.Tests;

/// <summary>Certificates for this machine that nobody else has signed.</summary>
internal static class TestCertificate
{
    /// <param name="lifetime">From yesterday or, when it is over, until so long ago.</param>
    public static X509Certificate2 Make(TimeSpan lifetime)
    {
        using var key = RSA.Create(2048);
        var request = new CertificateRequest("CN=localhost", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName("localhost");
        names.AddIpAddress(System.Net.IPAddress.Loopback);
        request.CertificateExtensions.Add(names.Build());
        var now = DateTimeOffset.UtcNow;
        return request.CreateSelfSigned(now.AddDays(-30), now + lifetime);
    }
}
