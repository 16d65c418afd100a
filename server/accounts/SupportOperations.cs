using Kivo.Server.Rpc;

namespace Kivo.Server.Accounts;

/// <summary>Keeps what parents write to the people behind the game.</summary>
internal sealed class SupportOperations
{
    public void AddTo(Operations operations) => operations.Serve<AcSupport.InquiryRequest, AcSupport.InquiryResponse>((call, request) =>
    {
        call.Data.Do($"INSERT INTO inquiries (sent, inquiry) VALUES ({call.Now.ToUnixTimeSeconds()}, {request})");
        return new AcSupport.InquiryResponse { TicketId = call.Data.First($"SELECT last_insert_rowid()", row => row.GetInt32(0)) };
    });
}
