namespace Kestrune.Client.Core;

/// <summary>Vouchers for tables.</summary>
public class VoucherGroupModel { }
