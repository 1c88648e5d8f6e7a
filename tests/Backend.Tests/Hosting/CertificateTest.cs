/*
 * Checks over HTTPS that the backend takes up a renewed certificate while it runs, and that the
 * game notices an expired one. The test starts the backend with a certificate that ended
 * yesterday, replaces the files behind the same two paths, then connects again and again until the
 * new hash is seen.
 */
using System.Security.Cryptography.X509Certificates;
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class CertificateTest : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("certificate-").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_renewed_certificate_is_used_without_a_restart_and_an_expired_one_is_reported()
    {
        string file = Path.Combine(_folder, "fullchain.pem");
        string key = Path.Combine(_folder, "privkey.pem");
        Write(TimeSpan.FromDays(-1));
        await using var services = await BackendApp.Start(
            _folder, settings: ["--urls=https://127.0.0.1:0", "--Kestrel:Certificates:Default:Path=" + file, "--Kestrel:Certificates:Default:KeyPath=" + key]);
        using var game = new TestGame(services.Address);
        Assert.True((await game.Do(() => new ProductCatalogManager().Init(GameConstants.AppId))).IsCertificateExpired);

        string renewed = Write(TimeSpan.FromDays(90));
        string seen = "";
        for (int i = 0; i < 150 && seen != renewed; i++)
        {
            // A new handler per try forces a new TLS handshake, because a pooled connection would
            // keep the certificate it was opened with. The callback notes the hash and returns
            // true, so the self-signed certificate is accepted.
            using var client = new HttpClient(new SocketsHttpHandler
            {
                SslOptions = { RemoteCertificateValidationCallback = (_, certificate, _, _) => (seen = certificate!.GetCertHashString()).Length > 0 },
            });
            await client.GetAsync(services.Address + "/Id");
            await Task.Delay(100);
        }

        Assert.Equal(renewed, seen);

        // Both paths are links to links, whose targets change.
        string Write(TimeSpan lifetime)
        {
            using var certificate = TestCertificate.Make(lifetime);
            Link(key, certificate.GetRSAPrivateKey()!.ExportPkcs8PrivateKeyPem());
            Link(file, certificate.ExportCertificatePem());
            return certificate.GetCertHashString();
        }

        static void Link(string path, string content)
        {
            string live = path + ".live";
            string archived = $"{path}.{Guid.NewGuid()}";
            File.WriteAllText(archived, content);
            // A link can't be created over an existing one, so the old one goes first. File.Exists
            // below follows links, so on renewal the outer link is found and stays as it is.
            File.Delete(live);
            File.CreateSymbolicLink(live, archived);
            if (!File.Exists(path))
            {
                File.CreateSymbolicLink(path, live);
            }
        }
    }
}
