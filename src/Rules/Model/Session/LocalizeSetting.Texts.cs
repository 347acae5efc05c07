namespace Rules.Model;

/// <summary>
/// The few texts that are needed before the table of texts can be read, in the order of <see cref="ConstString"/>.
/// </summary>
static partial class LocalizeSetting
{
    static readonly string[] english =
    [
        "Confirm", "Cancel", "Retry", "Quit",
        "Allow \"Zarn\" to access your photo and media library?",
        "This lets you to have an access to the in-game video recording program. It will only save recorded in-game videos to your device.",
        "Additional download is required.\nWe strongly recommend that you connect to Wi-Fi network\nto avoid incurring significant data charges.\n( {0}MB )",
        "Not enough space to download patch files.\nTo continue, {0}MB or more free space is required.",
        "An error occurred while downloading data.",
        "Download",
        "Would you like to download voice file ({0}MB)?\nYou can also download it later in [Settings].",
        "The game's data can't be read.\nThe game will close.",
        "The game's service can't be reached.\nPlease try again in a little while.",
        "Notice", "OK", "Go to Market",
        "Your settings and sign-in can't be saved.\nPlease free some disk space\nbefore you leave the game.",
        "Your heroes' file was damaged.\nThe game has gone back to its copy\nof {0}.",
        "Your heroes' file is gone,\nand its copy is damaged.\nThe game begins anew, and keeps\nwhat is left of the copy.",
    ];

    static readonly Dictionary<SystemLanguage, string[]> others = new()
    {
        [SystemLanguage.Korean] =
        [
            "확인", "취소", "재시도", "종료",
            "Zarn 이(가) 기기 사진, 미디어, 파일에 접근을(를) 할 수 있도록 허용하시겠습니까?",
            "기기, 사진, 미디어, 파일 엑세스 고객님의 사진과 파일에는 접근하지 않으니 걱정하지 않으셔도 됩니다.\n이 권한은 게임 설치 및 게임 내 동영상 녹화 기능 사용을 위해 필요하며 권한을 허용하실 경우 고객님 단말기의 메모리에 게임을 설치 하거나 동영상을 저장할 수 있습니다.",
            "{0}MB의 패치 파일을 다운로드합니다.\nLTE 모바일 네트워크 이용시에 별도의 데이터 요금이 발생할 수 있습니다.\n계속 하시겠습니까?",
            "패치파일 다운로드를 위한 저장공간이 부족합니다.\n디바이스에 {0}MB 이상의 여유공간이 필요합니다.",
            "데이터 다운로드에 실패하였습니다.",
            "다운로드",
            "{0}MB의 음성 데이터를 다운로드 하시겠습니까?\n지금 하지 않아도 [설정]에서 다운로드 할 수 있습니다.",
            "템플릿 에러가 발생해 클라이언트를 종료합니다",
            "접속 장애가 발생하였습니다. \n 잠시 후 다시 시도해 주세요. \n 불편을 드려 대단히 죄송합니다.",
            "공지사항", "확인", "스토어로 이동",
            "설정과 로그인 정보를 저장할 수 없습니다.\n게임을 종료하기 전에\n저장 공간을 확보해 주세요.",
            "영웅 정보 파일이 손상되어\n{0}에 저장된\n사본으로 되돌렸습니다.",
            "영웅 정보 파일이 없어졌고\n사본도 손상되었습니다.\n새로 시작하며, 손상된 사본은\n지우지 않고 남겨 둡니다.",
        ],
        [SystemLanguage.French] =
        [
            "Confirmer", "Annuler", "Réessayer", "Quitter",
            "Autoriser « Zarn » à accéder à vos photos et à vos médias ?",
            "Cet accès sert à filmer vos parties. Seules les vidéos de vos parties sont enregistrées sur votre appareil.",
            "Un téléchargement supplémentaire est nécessaire.\nConnectez-vous de préférence à un réseau Wi-Fi\npour éviter des frais de données élevés.\n( {0} Mo )",
            "Espace insuffisant pour télécharger la mise à jour.\nLibérez au moins {0} Mo pour continuer.",
            "Une erreur est survenue pendant le téléchargement.",
            "Télécharger",
            "Voulez-vous télécharger les voix ({0} Mo) ?\nVous pourrez aussi le faire plus tard dans [Paramètres].",
            "Les données du jeu sont illisibles.\nLe jeu va se fermer.",
            "Le service du jeu est injoignable.\nRéessayez dans un moment.",
        ],
        [SystemLanguage.German] =
        [
            "Bestätigen", "Abbrechen", "Wiederholen", "Beenden",
            "Darf „Zarn“ auf deine Fotos und Medien zugreifen?",
            "Der Zugriff dient der Videoaufnahme im Spiel. Auf deinem Gerät werden nur die aufgenommenen Spielvideos gespeichert.",
            "Weitere Daten müssen heruntergeladen werden.\nWir empfehlen eine WLAN-Verbindung,\ndamit keine hohen Datenkosten entstehen.\n( {0} MB )",
            "Der Speicherplatz reicht für das Update nicht aus.\nEs müssen mindestens {0} MB frei sein.",
            "Beim Herunterladen ist ein Fehler aufgetreten.",
            "Herunterladen",
            "Möchtest du die Sprachausgabe ({0} MB) herunterladen?\nDas geht auch später unter [Einstellungen].",
            "Die Daten des Spiels sind nicht lesbar.\nDas Spiel wird beendet.",
            "Der Dienst des Spiels ist nicht erreichbar.\nBitte versuche es gleich noch einmal.",
        ],
        [SystemLanguage.Portuguese] =
        [
            "Confirmar", "Cancelar", "Tentar de novo", "Sair",
            "Permitir que \"Zarn\" aceda às suas fotos e multimédia?",
            "Este acesso serve para gravar vídeos do jogo. Só os vídeos gravados no jogo são guardados no seu dispositivo.",
            "É necessário transferir mais dados.\nRecomendamos que se ligue a uma rede Wi-Fi\npara evitar custos elevados de dados.\n( {0} MB )",
            "Não há espaço suficiente para transferir a atualização.\nPara continuar, são precisos pelo menos {0} MB livres.",
            "Ocorreu um erro ao transferir os dados.",
            "Transferir",
            "Quer transferir as vozes ({0} MB)?\nTambém o pode fazer mais tarde em [Definições].",
            "Não é possível ler os dados do jogo.\nO jogo vai fechar.",
            "Não é possível contactar o serviço do jogo.\nTente de novo daqui a pouco.",
        ],
        [SystemLanguage.Thai] =
        [
            "ยืนยัน", "ยกเลิก", "ลองใหม่", "ออก",
            "อนุญาตให้ \"Zarn\" เข้าถึงรูปภาพและสื่อของคุณหรือไม่?",
            "การเข้าถึงนี้ใช้สำหรับบันทึกวิดีโอในเกม และจะบันทึกเฉพาะวิดีโอในเกมลงในอุปกรณ์ของคุณเท่านั้น",
            "จำเป็นต้องดาวน์โหลดข้อมูลเพิ่มเติม\nแนะนำให้เชื่อมต่อ Wi-Fi\nเพื่อหลีกเลี่ยงค่าใช้จ่ายข้อมูล\n( {0}MB )",
            "พื้นที่ไม่เพียงพอสำหรับดาวน์โหลดแพตช์\nต้องมีพื้นที่ว่างอย่างน้อย {0}MB จึงจะดำเนินการต่อได้",
            "เกิดข้อผิดพลาดขณะดาวน์โหลดข้อมูล",
            "ดาวน์โหลด",
            "ต้องการดาวน์โหลดไฟล์เสียง ({0}MB) หรือไม่?\nคุณสามารถดาวน์โหลดภายหลังได้ใน [ตั้งค่า]",
            "ไม่สามารถอ่านข้อมูลของเกมได้\nเกมจะปิดลง",
            "ไม่สามารถเชื่อมต่อกับบริการของเกมได้\nโปรดลองใหม่ในอีกสักครู่",
        ],
        [SystemLanguage.Vietnamese] =
        [
            "Xác nhận", "Hủy", "Thử lại", "Thoát",
            "Cho phép \"Zarn\" truy cập ảnh và nội dung đa phương tiện của bạn?",
            "Quyền này dùng để quay video trong game. Chỉ video đã quay trong game được lưu vào thiết bị của bạn.",
            "Cần tải thêm dữ liệu.\nBạn nên kết nối Wi-Fi\nđể tránh phát sinh cước dữ liệu.\n( {0}MB )",
            "Không đủ dung lượng để tải bản cập nhật.\nCần ít nhất {0}MB trống để tiếp tục.",
            "Đã xảy ra lỗi khi tải dữ liệu.",
            "Tải xuống",
            "Bạn có muốn tải dữ liệu giọng nói ({0}MB) không?\nBạn cũng có thể tải sau trong [Cài đặt].",
            "Không thể đọc dữ liệu của game.\nGame sẽ đóng lại.",
            "Không thể kết nối với dịch vụ của game.\nVui lòng thử lại sau ít phút.",
        ],
        [SystemLanguage.ChineseTraditional] =
        [
            "確認", "取消", "重試", "結束",
            "是否允許「Zarn」存取您的相片與媒體？",
            "此權限用於錄製遊戲影片，只會將錄製的遊戲影片儲存到您的裝置。",
            "需要下載額外資料。\n建議您連接 Wi-Fi，\n以免產生高額數據費用。\n（{0}MB）",
            "空間不足，無法下載更新檔。\n至少需要 {0}MB 的可用空間才能繼續。",
            "下載資料時發生錯誤。",
            "下載",
            "要下載語音檔（{0}MB）嗎？\n您也可以稍後在［設定］中下載。",
            "無法讀取遊戲資料。\n遊戲即將關閉。",
            "無法連線到遊戲服務。\n請稍後再試。",
        ],
    };

    /// <summary>In English where the player's language lacks it.</summary>
    public static string GetText(ConstString type) =>
        others.GetValueOrDefault(CurrentLanguage)?.ElementAtOrDefault((int)type) ?? english[(int)type];

    public static string GetTextFormat(ConstString type, params object[] args) => string.Format(GetText(type), args);
}
