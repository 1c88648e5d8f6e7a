using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace Studio.Backend.Tests;

/// <summary>Creates self-signed certificates for this machine.</summary>
internal static class TestCertificate
{
    /// <param name="lifetime">How long the certificate is valid from now. If negative, it expired that long ago.</param>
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
