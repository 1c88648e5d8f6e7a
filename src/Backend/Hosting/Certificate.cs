/*
 * Supplies Kestrel with the HTTPS certificate named in the settings and swaps it when the file's
 * content changes. Use asks Find once at setup and again during each TLS handshake. Find returns
 * the cached context until the pause since its last look at the file has passed, and only then
 * compares the file with what it loaded before. Load builds a new context from a PKCS#12 file or
 * from a PEM file with a separate key. The fields that Find sets are shared by parallel
 * handshakes, so they change only under the lock.
 */
using System.Net.Security;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Microsoft.AspNetCore.Server.Kestrel.Https;

namespace Studio.Backend;

/// <summary>The certificate for HTTPS. A renewed one is used immediately, without a restart of the services.</summary>
internal sealed class Certificate(IConfiguration configuration, ILogger<Certificate> log)
{
    private static readonly TimeSpan _pause = TimeSpan.FromSeconds(10);
    private readonly Lock _lock = new();
    private readonly string? _path = configuration["Kestrel:Certificates:Default:Path"];
    private readonly string? _keyPath = configuration["Kestrel:Certificates:Default:KeyPath"];
    private readonly string? _password = configuration["Kestrel:Certificates:Default:Password"];
    private SslStreamCertificateContext? _current;
    private byte[] _written = [];
    private DateTime _lookedOn;

    public static void Use(HttpsConnectionAdapterOptions options, IServiceProvider services)
    {
        var certificate = services.GetRequiredService<Certificate>();
        if (certificate._path is { Length: > 0 })
        {
            // The first call finds nothing cached, so an unreadable file throws here, at setup,
            // instead of in a player's handshake.
            options.ServerCertificate = certificate.Find().TargetCertificate;
            options.OnAuthenticate = (_, connection) => connection.ServerCertificateContext = certificate.Find();
        }
    }

    private SslStreamCertificateContext Find()
    {
        lock (_lock)
        {
            if (_current is not null && DateTime.UtcNow - _lookedOn < _pause)
            {
                return _current;
            }

            // Set before the attempt, so that a failed read also waits for the pause. After a look
            // at 12:00:00, a handshake at 12:00:09 gets the cached context, and one at 12:00:10
            // reads the file again.
            _lookedOn = DateTime.UtcNow;
            try
            {
                // Compares the content: the path may be a symbolic link to another file, so the modification time isn't reliable.
                byte[] written = File.ReadAllBytes(_path!);
                if (_current is null || !written.AsSpan().SequenceEqual(_written))
                {
                    // If this throws, _written keeps the old content, so the next look sees a
                    // difference again and retries.
                    var loaded = Load();
                    if (_current is not null)
                    {
                        log.LogInformation("The certificate was renewed. It is valid until {Time}", loaded.TargetCertificate.NotAfter);
                    }

                    (_current, _written) = (loaded, written);
                }
            }
            catch (Exception e) when (_current is not null && e is IOException or UnauthorizedAccessException or CryptographicException)
            {
                // The file may still be being written.
                log.LogError("The renewed certificate can't be read: {Reason}", e.Message);
            }

            return _current!;
        }
    }

    private SslStreamCertificateContext Load()
    {
        if (_keyPath is null)
        {
            var all = X509CertificateLoader.LoadPkcs12CollectionFromFile(_path!, _password);
            var own = all.FirstOrDefault(certificate => certificate.HasPrivateKey) ?? throw new CryptographicException("The file contains no private key.");
            return SslStreamCertificateContext.Create(own, all);
        }

        var chain = new X509Certificate2Collection();
        chain.ImportFromPemFile(_path!);
        using var withKey = _password is null ? X509Certificate2.CreateFromPemFile(_path!, _keyPath) : X509Certificate2.CreateFromEncryptedPemFile(_path!, _password, _keyPath);

        // Windows doesn't accept keys that only exist in memory.
        return SslStreamCertificateContext.Create(X509CertificateLoader.LoadPkcs12(withKey.Export(X509ContentType.Pkcs12), null), chain);
    }
}
